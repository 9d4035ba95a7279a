"""What these scripts share: the blocks of ../interface/templates.py, and how movements are written."""
import os
import sys

HERE = os.path.dirname(os.path.abspath(__file__))
sys.path.insert(0, os.path.join(HERE, "../interface"))

import theme  # noqa: E402
from templates import *  # noqa: E402,F403
from texts import WORDS  # noqa: E402
from theme import accent, danger, elements, gold, good, ink, line, mix, rarities, soft, well  # noqa: E402,F401

# Values stand on slate: gains are written in light green there, and what has not changed in white.
slate, slate_light, mist, gain = "#2A3750", "#3B4A67", "#C9D5E8", "#5DFF59"
ELEMENTS = ("water", "fire", "wind")  # in the order of their numbers


def write(address, value):
    theme.save_json(address, None, written(clean(value)) + "\n")


def said(id, *look, **more):
    """A label that shows a text of the language table; the template carries it too, so that it can be judged alone."""
    return [label(*look, text=WORDS[id].split("|")[0], **more), says(id)]


def does(operation):
    return [{"target": ".", "operation": operation}]


def sign(name, rect, sprite, color=WHITE, active=None):
    """A picture that keeps its shape and takes no touches."""
    return node(name, rect, [image(sprite, color, sliced=False, keepsShape=True)], active=active)


def save_machine(address, rules):
    theme.save_json(address, None, written(rules) + "\n")


def save_switch(address, flag, shown, clips=None):
    """A machine that shows or hides something by a flag. `clips` names the ones of off and on, where the game looks for them."""
    off, on = clips or ("Off", "On")

    def state(name, isOn):
        clip = {"name": name} if clips else {}
        clip.update(length=0.1, curves=[{"path": shown, "value": "active", "keys": [[0, int(isOn)]]}])
        return {"name": name, "clip": clip, "transitions": [{"to": off if isOn else on, "when": [f"!{flag}" if isOn else flag]}]}

    save_machine(address, {"parameters": {flag: "Bool"}, "states": [state(off, False), state(on, True)]})
