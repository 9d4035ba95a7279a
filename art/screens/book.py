"""Of the collection book: medals, and the spiral and the fades of the notebook in it."""
from parts import *


def medal_icon():
    """One of the nine medals that a creature can win."""
    spot = {"anchorMin": [0.66, 0.66], "anchorMax": [1.06, 1.06], "sizeDelta": [0, 0]}
    fields = part("Comn_MedalIcon", button=".", icon="Icon", notice="Notice", NameTxt="Name")
    name = label(19, ink, "Center", wraps=True, least=13, anchor="Top")
    shown = [
        picture("Icon", fill(), "MedalIcon/PetMedal_01_01"),
        node("Notice", spot, template="NoticeItem", active=False),
        node("Name", across("d", -42, 42, -8, -8), [name]),
    ]
    save_widget(node("Comn_MedalIcon", {"sizeDelta": [88, 88]}, [image(color=NOTHING, target=True), part("ButtonPlus"), fields], shown))


def notes():
    ring = f'<path d="M14 34V16a10 10 0 0 1 20 0V26" fill="none" stroke="{ink}" stroke-width="9" stroke-linecap="round"/>'
    ring += '<path d="M14 34V16a10 10 0 0 1 20 0V26" fill="none" stroke="#C9D5E8" stroke-width="4" stroke-linecap="round"/>'
    theme.save("Panel/spiral", theme.svg(48, 44, f'<circle cx="14" cy="35" r="7" fill="{ink}" fill-opacity=".35"/>' + ring))
    fade = lambda name, a, b, to=(): {
        "name": name,
        "clip": {"length": 0.2, "curves": [{"path": "", "value": "alpha", "keys": [[0, a], [0.2, b]]}]},
        **({"transitions": list(to)} if to else {}),
    }
    states = [fade("booknotepopup_in", 0, 1, [{"to": "booknotepopup_out", "when": ["FadeOut"]}]), fade("booknotepopup_out", 1, 0)]
    save_machine("Controller/BookNotes", {"parameters": {"FadeOut": "Trigger"}, "states": states})


def all():
    medal_icon()
    notes()
