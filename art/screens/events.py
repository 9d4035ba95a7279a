"""What pages of events share, and the way to one of them."""
from parts import *


def track():
    """Up to six rewards, each at the end of its part of the bar. The parts share the width equally."""
    edge_ = lambda y, width, height, up=0, right=0: {
        "anchorMin": [1, y], "anchorMax": [1, y], "pivot": [0.5, y], "offset": [right, up], "sizeDelta": [width, height]
    }  # fmt: skip
    inside = [
        node("Item", edge_(1, 96, 96)),
        node("Mark", edge_(0, 84, 36)),
        node("signBtn", {"anchorMin": [1, 0], "anchorMax": [1, 1], "sizeDelta": [104, 0]}),
        node("lockGroup", edge_(1, 96, 96)),
        node("redDot", edge_(1, 32, 32, 8, 42)),
    ]
    cells = [node(f"Cell{i + 1}", None, (), inside, "ChallengeAccItem", False) for i in range(6)]
    bar_ = node(
        "Bar",
        across("d", 4, 28, 0, 52),
        [image("Panel/gauge"), part("ScrollBar", isInteractable=False, look={"disabled": WHITE}, handle="Bar/Area/Fill", size=0)],
        [node("Area", fill(4, 4, 4, 4), children=[node("Fill", fill(), [image("Panel/gauge_fill", gold)])])],
    )
    rows_ = node("Cells", fill(0, 0, 52, 0), [row(0, "MiddleLeft", expandsWidth=True, expandsHeight=True)], cells)
    save_widget(node("RewardTrack", at("c", 0, 0, 700, 140), (), [bar_, rows_]))


def bridge():
    """The activity centre asks for this page by an address of its own."""
    theme.save_json("Gacha/MeetingMagpieBridge_024.prefab", {"name": "MeetingMagpieBridgeUI", "template": "UI/MeetingMagpieBridgeUI"})


def all():
    track()
    bridge()
