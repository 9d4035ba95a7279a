#!/usr/bin/env python3
"""Writes pictures, movements, widgets and texts of screens into the catalog; needs python3 and librsvg2-bin.

./make.py for all, ./make.py fight for a part.
"""
import importlib
import sys

import parts
import theme

GROUPS = ("hub", "plaza", "talk", "fight", "samples", "pictures", "festivals", "stages", "wishes", "garden", "events", "guild", "mail",
          "book", "book_desk", "creature_pictures", "creature_widgets", "creature_movements", "training_days")

for group in sys.argv[1:] or GROUPS:
    importlib.import_module(group).all()
print(theme.render(), "pictures")
parts.add_texts({id: both.split("|") for id, both in parts.WORDS.items()})
