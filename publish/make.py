#!/usr/bin/python3
"""Brings out art and tables for players who have the game: `publish/make.py catalog TREE` writes what a web server has to
hand out into the folder TREE. What earlier updates left there stays, for those who are still fetching it."""
import fnmatch
import hashlib
import sys
from pathlib import Path

BUNDLES = Path(__file__).with_name("bundles.txt")
KNOWN = "LoginUI LocalUI Atlas MainUI PreloadUI Fight Beast SceneVFX Scene UI ArtIcon Emoji".split()
PROGRAMS_OWN = "Resources/ConfigSetting.json"  # says where a program finds its servers


def bundles():
    lines = [line.split() for line in BUNDLES.read_text().splitlines() if line and not line.startswith("#")]
    for name, *_ in lines:
        if name not in KNOWN:
            sys.exit(f"{BUNDLES}: the game fetches no bundle {name}")
    return lines


def bundle_of(address, lines):
    return next((name for name, *parts in lines if any(fnmatch.fnmatchcase(address, part) for part in parts)), "UI")


def write(file, content):
    """Beside its place first, since somebody may be fetching it."""
    fresh = file.with_name(file.name + ".new")
    fresh.write_bytes(content)
    fresh.replace(file)


def keep(tree, content):
    """Under its hash, which it gives back."""
    name = hashlib.sha256(content).hexdigest()
    file = tree / "files" / name
    if not file.exists():
        write(file, content)
    return name


def main(folder, tree):
    (tree / "files").mkdir(parents=True, exist_ok=True)
    lines, index = bundles(), []
    for file in folder.rglob("*"):
        address = file.relative_to(folder).as_posix()
        if not file.is_file() or address == PROGRAMS_OWN or "/." in "/" + address:
            continue
        content = file.read_bytes()
        index.append((address, f"{bundle_of(address, lines)} {keep(tree, content)} {len(content)} {address}\n"))
    if not index:
        sys.exit(f"{folder} has no files")
    listed = "".join(line for _, line in sorted(index)).encode()
    write(tree / "newest", f"{keep(tree, listed)} {len(listed)}\n".encode())
    print(f"{len(index)} files are out in {tree}")


if len(sys.argv) != 3:
    sys.exit(__doc__)
main(Path(sys.argv[1]), Path(sys.argv[2]))
