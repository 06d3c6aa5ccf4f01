#!/usr/bin/env python3
"""Writes the protocol's C++ from the text files in schema/.   generate.py SCHEMA_FOLDER OUTPUT_FOLDER

A declaration starts at the beginning of a line and goes on in the indented lines under it:

    enum   NAME value value=10 value ...         counts up from 0 or from the last number given
    struct NAME field:type ...
    in     NAME command-id argument:type ...     a message that the server sends to the client
    out    NAME command-id argument:type ...     a message that the client sends to the server

Types are bool, int, uint, long, ulong, float, string, an enum or a struct; with [] an array of them.
Each file of messages becomes a header of its name: items.txt is "protocol/items.h".
"""
import pathlib
import re
import sys

NUMBERS = {"bool": "bool", "int": "std::int32_t", "uint": "std::uint32_t", "long": "std::int64_t",
           "ulong": "std::uint64_t", "float": "float"}
SIDES = {"in": "Server", "out": "Client"}
KEYWORDS = {"friend"}


class Declaration:
    def __init__(self, kind, family, words):
        self.kind, self.family, self.name = kind, family, words[0]
        self.id = int(words[1], 16) if kind in SIDES else None
        self.items = [w.split("=" if kind == "enum" else ":") for w in words[2 if kind in SIDES else 1:]]


def read(folder):
    declarations = []
    for path in sorted(folder.glob("*.txt")):
        for text in re.split(r"\n(?=\S)", path.read_text().strip()):
            kind, *words = text.split()
            declarations.append(Declaration(kind, path.stem, words))
    return declarations


def check(enums, structs, messages):
    """Fails the build for what the compiler wouldn't notice."""
    known = {d.name for d in enums + structs} | set(NUMBERS) | {"string"}
    ids = {}
    for d in messages:
        # The frame has room for ids of exactly 8 bytes.
        if not 1 << 32 <= d.id < 1 << 60 or ids.setdefault(d.id, d) is not d:
            sys.exit(f"{d.name}: bad or repeated command id {d.id:016x}")
    for d in structs + messages:
        for name, type in d.items:
            if type.removesuffix("[]") not in known:
                sys.exit(f"{d.name}: {name} has the unknown type {type}")


def by_use(structs):
    """Each struct behind those that it holds."""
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
    def __init__(self, folder, enums, structs):
        self.folder, self.enums = folder, {d.name for d in enums}
        self.least = {}
        for d in structs:
            self.least[d.name] = 1 + sum(self.least_bytes(type) for _, type in d.items)

    def least_bytes(self, type):
        return self.least.get(type, 1)

    def file(self, name, includes, lines):
        head = [f"// Made from src/protocol/schema by generate.py"]
        if name.endswith(".h"):
            head.append("#pragma once")
        text = "\n".join(head + [f"#include {i}" for i in includes] + ["namespace protocol {"] + lines + ["}", ""])
        path = self.folder / name
        if not path.exists() or path.read_text() != text:
            path.write_text(text)

    def type(self, name):
        if name.endswith("[]"):
            return f"std::vector<{self.type(name[:-2])}>"
        return NUMBERS.get(name) or ("std::string" if name == "string" else name + "::type" if name in self.enums else name)

    def definition(self, d):
        yield f"struct {d.name} {{"
        if d.id:
            yield f"    static constexpr std::uint64_t commandId = 0x{d.id:016x};"
            yield f"    static constexpr Side sentBy = Side::{SIDES[d.kind]};"
        for name, type in d.items:
            value = "{}" if type in NUMBERS or type in self.enums else ""
            yield f"    {self.type(type)} {member(name)}{value};"
        yield "};"

    def codec(self, d):
        yield f"void Read(Reader& in, {d.name}& m)\n{{\n    const auto surplus = in.Begin({len(d.items)});"
        for name, type in d.items:
            item = type.removesuffix("[]")
            yield f"    Read(in, m.{member(name)});" if item == type else f"    ReadArray(in, m.{member(name)}, {self.least_bytes(item)});"
        yield f"    in.Skip(surplus);\n}}\nvoid Write(Writer& out, const {d.name}& m)\n{{\n    out.Begin({len(d.items)});"
        for name, type in d.items:
            yield f"    Write{'Array' if type.endswith('[]') else ''}(out, m.{member(name)});"
        yield "}"


def member(name):
    return name + "_" if name in KEYWORDS else name


def declare_codec(d):
    return [f"void Read(Reader&, {d.name}&);", f"void Write(Writer&, const {d.name}&);"]


def main(schema, output):
    declarations = read(pathlib.Path(schema))
    enums = [d for d in declarations if d.kind == "enum"]
    structs = by_use([d for d in declarations if d.kind == "struct"])
    messages = [d for d in declarations if d.kind in SIDES]
    check(enums, structs, messages)

    folder = pathlib.Path(output)
    folder.mkdir(parents=True, exist_ok=True)
    out = Writer(folder, enums, structs)

    lines = []
    for d in enums:
        lines.append(f"namespace {d.name} {{ enum type : std::int32_t {{ {', '.join('='.join(i) for i in d.items)} }}; }}")
    out.file("enums.h", ["<cstdint>"], lines)
    out.file("structs.h", ["<cstdint>", "<string>", "<vector>"], [l for d in structs for l in out.definition(d)])
    out.file("struct_codecs.h", ['"protocol/codec.h"', '"protocol/structs.h"'], [l for d in structs for l in declare_codec(d)])
    out.file("structs.cpp", ['"protocol/struct_codecs.h"'], [l for d in structs for l in out.codec(d)])

    families = {}
    for d in messages:
        families.setdefault(d.family, []).append(d)
    lines = [f"struct {d.name};" for d in structs]
    for family, members in families.items():
        out.file(f"{family}.h", ['"protocol/enums.h"', '"protocol/message.h"', '"protocol/structs.h"'],
                 [l for d in members for l in [*out.definition(d), *declare_codec(d)]])
        out.file(f"{family}.cpp", [f'"protocol/{family}.h"', '"protocol/struct_codecs.h"'], [l for d in members for l in out.codec(d)])
        lines += [f"// protocol/{family}.h"] + [f"struct {d.name};" for d in members]
    out.file("forward.h", [], lines)

    rows = [f'    {{0x{d.id:016x}, Side::{SIDES[d.kind]}, "{d.name}"}},' for d in sorted(messages, key=lambda d: d.id)]
    out.file("messages.cpp", ['"protocol/message.h"', "<algorithm>", "<iterator>"], [
        "static constexpr MessageInfo messages[] = {", *rows, "};",
        "const MessageInfo* FindMessage(std::uint64_t id)", "{",
        "    const auto found = std::ranges::lower_bound(messages, id, {}, &MessageInfo::commandId);",
        "    return found != std::end(messages) && found->commandId == id ? found : nullptr;", "}"])


main(*sys.argv[1:])
