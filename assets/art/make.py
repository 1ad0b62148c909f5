"""All sprites of all modules, each as an SVG of its real size.

A module is a folder beside this file. Each of its SVG files is a sprite of that name. Its sprites.py, if it has one, may say:
    FAMILIES    drawings that are no sprites themselves but show one member of a family
    sprites()   name and drawing of each member
    SLICES      margins of what stretches (left, top, right, bottom), by a sprite's name or by the first words of it
    ALIASES     other names of sprites: what the client's tables and messages call them
    DENSITY     pixels for a canvas unit, by a pattern of names: fewer for what is soft or shown small, more for what is enlarged
    PAGES       patterns of names that are seen together and so lie together; the first that fits decides"""
import importlib
import re
import sys
import types

from svg import HERE

SCALE = 1.5  # pixels for a canvas unit
FOLDERS = sorted(folder for folder in HERE.iterdir() if any(folder.glob("*.svg")) or (folder / "sprites.py").exists())
sys.path += map(str, FOLDERS)  # modules borrow from one another: from cards import picture, from kit.sprites import BLUE


class Clash(Exception):
    pass


def module_of(folder):
    said = vars(importlib.import_module(f"{folder.name}.sprites")) if (folder / "sprites.py").exists() else {}
    return types.SimpleNamespace(**{"FAMILIES": [], "sprites": list, "SLICES": {}, "ALIASES": {}, "DENSITY": {}, "PAGES": []} | said)


def margins(name, slices):
    """What does not stretch of a sprite. One that is called NAME-up is NAME upside down."""
    words = name.split("-")
    known = (slices.get("-".join(words[:count])) for count in range(len(words), 0, -1))
    left, top, right, bottom = next(filter(None, known), (0, 0, 0, 0))
    return (left, bottom, right, top) if name.endswith("-up") else (left, top, right, bottom)


def everything():
    """The groups of sprites that lie together, each as {name: (drawing, pixels for a unit)}, and the margins of all."""
    modules = {folder: module_of(folder) for folder in FOLDERS}
    shared = modules[HERE / "kit"].SLICES
    groups, group_of, stretch = {}, {}, {}

    def add(name, drawing, group, edges):
        if name in group_of:
            raise Clash(f"{name}: there are two sprites of that name")
        group_of[name], stretch[name] = group, edges
        groups.setdefault(group, {})[name] = drawing

    for folder, module in modules.items():
        files = [(file.stem, file.read_text()) for file in sorted(folder.glob("*.svg")) if file.stem not in module.FAMILIES]
        for name, svg in [*module.sprites(), *files]:
            page = next(pattern for pattern in (*module.PAGES, "") if re.match(pattern, name))
            scale = next((scale for pattern, scale in module.DENSITY.items() if re.match(pattern, name)), SCALE)
            add(name, (svg, scale), (folder.name, page), margins(name, shared | module.SLICES))
    for module in modules.values():
        for name, of in module.ALIASES.items():
            if of not in group_of:
                raise Clash(f"{name} stands for {of}, which is missing")
            add(name, groups[group_of[of]][of], group_of[of], stretch[of])
    return list(groups.values()), stretch
