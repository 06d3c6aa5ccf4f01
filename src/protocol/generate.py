#!/usr/bin/env python3
"""Writes the protocol's C++ from the text files in schema/.   generate.py SCHEMA_FOLDER OUTPUT_FOLDER

A declaration starts at the beginning of a line and goes on in the indented lines under it:

    enum   NAME value value=10 value ...         counts up from 0 or from the last number given
    struct NAME field:type ...
    in     NAME command-id argument:type ...     a message that the server sends to the client
    out    NAME command-id argument:type ...     a message that the client sends to the server

Types are bool, int, uint, long, ulong, float, string, an enum or a struct; with [] an array of them.
Names and ids are those of the servers. The letters of a message's prefix are its sender and receiver: C the client,
L the login server, A the area server, B the battle server of the colosseum, T that of yondel battles, U any other
server.
Fields are sent without their names, in this order. The client ignores additional fields at the end, but rejects a
message or struct that lacks one. So add a new field at the end, and not before all servers send it.
Each file of messages becomes a header of its name: items.txt is "protocol/items.h". Other headers include
"protocol/items_forward.h", which only declares the messages, so that a new one recompiles few sources.
"""
import pathlib
import re
import sys

NUMBERS = {"bool": "bool", "int": "std::int32_t", "uint": "std::uint32_t", "long": "std::int64_t",
           "ulong": "std::uint64_t", "float": "float"}
SIDES = {"in": "Server", "out": "Client"}
KEYWORDS = {"friend"}  # these names get a _ at the end


class Declaration:
    def __init__(self, place, family, kind, name="", *words):
        self.place, self.family, self.kind, self.name = place, family, kind, name
        if kind not in {"enum", "struct", *SIDES}:
            self.refuse(f"'{kind}' is neither enum, struct, in nor out")
        self.id = None
        if kind in SIDES:
            if not words or not re.fullmatch("[0-9a-f]{16}", words[0]):
                self.refuse(f"{name} has no command id of 16 hexadecimal digits")
            self.id, words = int(words[0], 16), words[1:]
        self.items = [w.split("=" if kind == "enum" else ":") for w in words]
        if kind != "enum":
            for word, item in zip(words, self.items):
                if len(item) != 2:
                    self.refuse(f"'{word}' is no field:type")
            self.items = [(name + "_" if name in KEYWORDS else name, type) for name, type in self.items]

    def refuse(self, why):
        sys.exit(f"{self.place}: error: {why}")


def read(folder):
    declarations = []
    for path in sorted(folder.glob("*.txt")):
        line = 1
        for text in re.split(r"\n(?=\S)", path.read_text().strip()):
            declarations.append(Declaration(f"{path}:{line}", path.stem, *text.split()))
            line += text.count("\n") + 1
    return declarations


def check_types(declarations):
    known = {"string", *NUMBERS, *(d.name for d in declarations if d.kind in ("enum", "struct"))}
    for d in declarations:
        for name, type in d.items if d.kind != "enum" else []:
            if type.removesuffix("[]") not in known:
                d.refuse(f"{name} has an unknown type, '{type}'")


def check_ids(messages):
    ids = {}
    for d in messages:
        # Receivers rely on ids that are encoded in 8 bytes.
        if not 1 << 32 <= d.id < 1 << 60 or ids.setdefault(d.id, d) is not d:
            d.refuse(f"{d.name} has a bad or repeated command id")


def by_use(structs):
    """Sorts the structs so that each follows those that it contains."""
    left, done = {d.name: d for d in structs}, []

    def take(d):
        for _, type in d.items:
            if used := left.pop(type.removesuffix("[]"), None):
                take(used)
        done.append(d)

    while left:
        take(left.pop(next(iter(left))))
    return done


class Writer:
    """Writes only files whose content has changed, so that nothing is compiled needlessly."""

    def __init__(self, folder, enums, structs):
        self.folder = pathlib.Path(folder)
        self.folder.mkdir(parents=True, exist_ok=True)
        self.enums = {d.name for d in enums}
        self.least_bytes = {}  # smallest encoded size of each struct; any other type may take 1
        for d in structs:
            self.least_bytes[d.name] = 1 + sum(self.least_bytes.get(type, 1) for _, type in d.items)

    def file(self, name, includes, lines):
        text = ["// Made from src/protocol/schema by generate.py"] + ["#pragma once"] * name.endswith(".h")
        text += [f"#include {i}" for i in includes] + ["namespace protocol {", *lines, "}", ""]
        path = self.folder / name
        if not path.exists() or path.read_text() != "\n".join(text):
            path.write_text("\n".join(text))

    def type(self, name):
        if name.endswith("[]"):
            return f"std::vector<{self.type(name[:-2])}>"
        if name in self.enums:
            return name + "::type"
        return "std::string" if name == "string" else NUMBERS.get(name, name)

    def declare(self, d):
        yield f"struct {d.name};"

    def definition(self, d):
        yield f"struct {d.name} {{"
        if d.id:
            yield f"    static constexpr std::uint64_t commandId = 0x{d.id:016x};"
            yield f"    static constexpr Side sentBy = Side::{SIDES[d.kind]};"
        for name, type in d.items:
            yield f"    {self.type(type)} {name}{'{}' if type in NUMBERS or type in self.enums else ''};"
        yield "};"

    def is_plain(self, d):
        """Whether a message holds only numbers. Its reading is inlined, since a call would take longer."""
        return d.id and all(type in NUMBERS or type in self.enums for _, type in d.items)

    def reading(self, d, reader):
        yield f"void Read({reader}& in, {d.name}& m)\n{{"
        yield f"    const auto surplus = in.Begin({len(d.items)});"
        for name, type in d.items:
            if type.endswith("[]"):
                yield f"    ReadArray(in, m.{name}, {self.least_bytes.get(type[:-2], 1)});"
            else:
                yield f"    Read(in, m.{name});"
        yield "    in.Skip(surplus);\n}"

    def declare_codec(self, d):
        # A template, so that it is only compiled where somebody subscribes to the message.
        yield from self.reading(d, "auto") if self.is_plain(d) else [f"void Read(Reader&, {d.name}&);"]
        yield f"void Write(Writer&, const {d.name}&);"

    def codec(self, d):
        if not self.is_plain(d):
            yield from self.reading(d, "Reader")
        yield f"void Write(Writer& out, const {d.name}& m)\n{{"
        yield f"    out.Begin({len(d.items)});"
        for name, type in d.items:
            yield f"    Write{'Array' * type.endswith('[]')}(out, m.{name});"
        yield "}"


def main(schema, output):
    declarations = read(pathlib.Path(schema))
    check_types(declarations)
    enums = [d for d in declarations if d.kind == "enum"]
    structs = by_use([d for d in declarations if d.kind == "struct"])
    messages = [d for d in declarations if d.kind in SIDES]
    check_ids(messages)
    out = Writer(output, enums, structs)

    def lines(make, declarations):
        return [line for d in declarations for line in make(d)]

    out.file("enums.h", ["<cstdint>"], [
        f"namespace {d.name} {{ enum type : std::int32_t {{ {', '.join(map('='.join, d.items))} }}; }}" for d in enums])
    out.file("structs.h", ["<cstdint>", "<string>", "<vector>"], lines(out.definition, structs))
    out.file("structs_forward.h", [], lines(out.declare, structs))
    out.file("struct_codecs.h", ['"protocol/codec.h"', '"protocol/structs.h"'], lines(out.declare_codec, structs))
    out.file("structs.cpp", ['"protocol/struct_codecs.h"'], lines(out.codec, structs))

    for family in sorted({d.family for d in messages}):
        members = [d for d in messages if d.family == family]
        out.file(f"{family}.h", ['"protocol/enums.h"', '"protocol/message.h"', '"protocol/structs.h"'],
                 lines(out.definition, members) + lines(out.declare_codec, members))
        out.file(f"{family}_forward.h", [], lines(out.declare, members))
        out.file(f"{family}.cpp", [f'"protocol/{family}.h"', '"protocol/struct_codecs.h"'], lines(out.codec, members))

    out.file("messages.cpp", ['"protocol/message.h"', "<algorithm>", "<iterator>"], [
        "static constexpr MessageInfo messages[] = {",
        *(f'    {{0x{d.id:016x}, Side::{SIDES[d.kind]}, "{d.name}"}},' for d in sorted(messages, key=lambda d: d.id)),
        "};",
        "static_assert(std::size(messages) < messageLimit);",
        "const MessageInfo* FindMessage(std::uint64_t id)",
        "{",
        "    const auto found = std::ranges::lower_bound(messages, id, {}, &MessageInfo::commandId);",
        "    return found != std::end(messages) && found->commandId == id ? found : nullptr;",
        "}"])

    results = [f'"{name}"' for d in enums if d.name == "enum_result_state" for name, *_ in d.items]
    effects = [name for d in enums if d.name == "enum_effecttype" for name, *_ in d.items]
    out.file("result_names.cpp", ['"protocol/result_name.h"', '"protocol/enums.h"', "<iterator>"], [
        f"static constexpr std::string_view names[] = {{ {', '.join(results)} }};",
        "std::string_view ResultName(std::uint32_t result)",
        "{",
        "    return result < std::size(names) ? names[result] : std::string_view();",
        "}",
        "std::string_view EffectTypeName(std::uint32_t effect)",
        "{",
        *(f'    if (effect == enum_effecttype::{name}) return "{name}";' for name in effects),
        "    return {};",
        "}"])


main(*sys.argv[1:])
