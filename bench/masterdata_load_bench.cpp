// Loads 50 MB of master data. The reference walks the same bytes and only skips the fields, at every level.
#include "masterdata/reader.h"
#include "masterdata/testing/sample_database.h"
#include "masterdata/wire.h"
#include "masterdata/writer.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <fstream>
#include <malloc.h>

using namespace masterdata;

namespace {

// The bytes are made on the first call and kept for the life of the process. Both benchmarks call
// this before their loops, so making the rows is never timed and both work on the same file.
const std::string& File()
{
    static const std::string file = WriteFile(SampleRows(1, 1300, 3).Database());
    return file;
}

// Follows element types down to a record: a list of lists of records gives the inner record, a
// list of numbers gives null.
const RecordType* RecordIn(const Type& type)
{
    return type.record || !type.element ? type.record : RecordIn(*type.element);
}

// Counts the fields of this message and, by recursion, those of the records in it. The reader
// comes by value, so each pass of SkipAll starts from an unmoved copy.
std::size_t SkipFields(WireReader in, const RecordType& type)
{
    // `next` only moves forward, which saves a search for each tag but needs `type.fields` in
    // ascending order of number. It stays put on a match, so a repeated field matches again.
    std::size_t fields = 0, next = 0;
    while (const std::uint32_t tag = in.NextTag()) {
        ++fields;
        while (next < type.fields.size() && type.fields[next].number < tag >> 3) ++next;
        // The low three bits of a tag are its wire form and the rest is the field number: tag 26
        // is field 3 in form 2.
        const bool known = next < type.fields.size() && type.fields[next].number == tag >> 3;
        const RecordType* record =
            known && FormOf(tag) == WireForm::Length ? RecordIn(*type.fields[next].type) : nullptr;
        if (record)
            fields += SkipFields(in.Message(tag), *record);
        else
            in.Skip(tag);
    }
    return fields;
}

void SkipAll(benchmark::State& state)
{
    std::size_t fields = 0;
    const WireReader file(File());
    for (auto _ : state) benchmark::DoNotOptimize(fields = SkipFields(file, YondelDatabase::schema));
    state.counters["fields"] = static_cast<double>(fields);
    state.counters["MB"] = static_cast<double>(File().size()) / 1e6;
}
BENCHMARK(SkipAll)->Unit(benchmark::kMillisecond);

/// Memory of this process in bytes: VmRSS now, VmHWM at its peak.
double Memory(const std::string& which)
{
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        // A line such as "VmRSS:  1234 kB" gives 1234 * 1024 = 1,263,616 bytes; stod skips the
        // blanks and stops at the unit.
        if (line.starts_with(which + ":")) return std::stod(line.substr(which.size() + 1)) * 1024;
    }
    return 0;
}

void Load(benchmark::State& state)
{
    double peak = 0;
    const double size = static_cast<double>(File().size());
    for (auto _ : state) {
        state.PauseTiming();
        // Gives the pages freed by the last pass back to the system. Otherwise the next load would
        // reuse them and its rise in memory would look too small.
        malloc_trim(0);
        std::ofstream("/proc/self/clear_refs") << 5; // the peak counts from here
        const double before = Memory("VmRSS");
        state.ResumeTiming();
        const auto database = ReadFile<YondelDatabase>(File());
        benchmark::DoNotOptimize(database);
        state.PauseTiming();
        peak = std::max(peak, Memory("VmHWM") - before);
        state.ResumeTiming();
    }
    state.counters["peakMemoryPerByte"] = peak / size;
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

} // namespace

BENCHMARK_MAIN();
