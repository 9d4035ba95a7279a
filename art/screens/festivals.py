"""Pictures of the seasonal events: magpies, pots, signs, and the shapes of creatures."""
import math

from parts import save_machine
from pictures import bodies, creatures
from theme import danger, good, ink, mix, save, svg


def line(width=5, color=ink):
    return f'stroke="{color}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round"'


def shape(d, fill, width=5, more=""):
    return f'<path d="{d}" fill="{fill}" {line(width) if width else ""} {more}/>'


def oval(x, y, rx, ry, fill, width=0, more=""):
    return f'<ellipse cx="{x}" cy="{y}" rx="{rx}" ry="{ry}" fill="{fill}" {line(width) if width else ""} {more}/>'


def at(x, y, drawn, size=1.0, turn=0):
    return f'<g transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f}) scale({size})">{drawn}</g>'


# ---- the magpies' bridge

NAVY, WING, SNOW = "#34406B", "#4F74D9", "#F4F7FF"


def feathers(up):
    """A wing, its joint at (0, 0)."""
    d = "M-16 2Q-40 -20 -44 -66Q-16 -70 8 -40Q22 -20 16 2Z" if up else "M16 -6Q-10 -18 -34 -8Q-60 2 -92 0Q-68 22 -30 20Q6 18 16 -6Z"
    tip = "M-42 -62Q-20 -62 -6 -46L-30 -34Z" if up else "M-86 2Q-66 18 -38 18L-44 2Z"
    return shape(d, WING) + shape(tip, SNOW, 0)


def magpie(wing=True):
    """Looks to the right; people stand on its back, 30 above the middle."""
    return (
        shape("M-44 -8L-126 -26Q-138 -18 -126 -8L-46 20Z", NAVY)
        + shape("M-122 -16L-60 0", "none", 3)
        + shape("M-62 2Q-40 -32 10 -30Q56 -28 60 0Q46 32 0 32Q-44 30 -62 2Z", NAVY)
        + shape("M-36 17Q-2 38 46 11Q34 0 8 4Q-16 6 -36 17Z", SNOW, 0)
        + shape("M84 -26L110 -14L84 -6Z", "#F5B83D")
        + oval(62, -20, 29, 27, NAVY, 5)
        + oval(70, -24, 8, 9, SNOW)
        + oval(72, -23, 4.5, 6, ink)
        + oval(58, -10, 7, 4.5, "#F58BB0", 0, 'opacity="0.8"')
        + (at(-2, -2, feathers(False)) if wing else "")
    )


def bridge():
    """One next to the other, as often as a page is wide: the picture repeats."""
    birds = "".join(at(76 + 152 * i, 62 + (6 if i % 3 == 1 else 0), magpie(), 1.08, (0, 3, -3)[i % 3]) for i in range(5, -4, -1))
    save("Event/bridge", svg(456, 120, birds))
    # What flies about, and brings presents: the wing beats.
    save("Event/magpie", svg(260, 100, at(134, 52, magpie(False), 0.94)))
    save("Event/magpie_wing", svg(76, 84, at(50, 76, feathers(True))))


# ---- the pots of north and south

FACTIONS = {"north": ("#3F8F6B", "#57B07F"), "south": ("#B9683C", "#E39A5B")}


def dumpling(leaf, light):
    return (
        shape("M0 -84Q14 -84 22 -70L62 -12Q66 4 50 4H-50Q-66 4 -62 -12L-22 -70Q-14 -84 0 -84Z", leaf)
        + shape("M-12 -72L-50 -8Q-40 -2 -34 -4L-6 -70Z", light, 0, 'opacity="0.55"')
        + f'<path d="M-30 -58Q0 -34 56 -24M-54 -26Q0 -10 38 -48" fill="none" {line(5, "#FFF0C2")}/>'
        + oval(-15, -20, 4.5, 6, ink)
        + oval(15, -20, 4.5, 6, ink)
        + shape("M-6 -13Q0 -6 6 -13", "none", 4)
        + oval(-28, -12, 6, 4, "#F58BB0", 0, 'opacity="0.8"')
        + oval(28, -12, 6, 4, "#F58BB0", 0, 'opacity="0.8"')
    )


def pots():
    fire = shape("M-62 8Q-76 -30 -42 -48Q-40 -24 -20 -32Q-16 -62 8 -74Q6 -42 28 -36Q42 -46 42 -62Q74 -34 60 8Z", "#F5793B") + shape(
        "M-28 6Q-32 -18 -8 -30Q0 -14 14 -20Q32 -10 26 6Z", "#FFD25E", 0
    )
    for side, (color, light) in FACTIONS.items():
        dark = mix(color, ink, 0.25)
        save(f"Event/dumpling_{side}", svg(144, 108, at(72, 96, dumpling(*FACTIONS[side]))))
        front = (
            fire
            + shape("M-112 -142Q0 -104 112 -142Q116 -44 60 -30H-60Q-116 -44 -112 -142Z", color)
            + shape("M-96 -126Q-92 -60 -56 -44Q-72 -84 -74 -120Z", light, 0)
            + shape("M-110 -112h-26v-26M110 -112h26v-26", "none", 11)
            + f'<path d="M-40 -84q8 -12 16 0t16 0 16 0 16 0 16 0" fill="none" {line(6, dark)}/>'
        )
        save(f"Event/pot_{side}", svg(300, 170, at(150, 156, front)))
        save(f"Event/rim_{side}", svg(240, 64, oval(120, 32, 112, 26, mix(color, ink, 0.35), 5) + oval(120, 36, 98, 18, "#FFF4D8")))
    steam = lambda x, s: f'<path d="M{x} 88q-15 -19 0 -38t0 -38" fill="none" {line(9, "#FFFFFF")} opacity="{s}"/>'
    save("Event/steam", svg(130, 100, steam(25, 0.7) + steam(65, 0.9) + steam(105, 0.7)))
    spot = lambda turn, wide, high: f"{80 + wide * math.sin(turn):.0f} {70 - high * math.cos(turn):.0f}"
    drops = "".join(f'<path d="M{spot(a, 26, 30)}L{spot(a, 62, 60)}" {line(9, "#FFF4D8")}/>' for a in (-1.1, -0.5, 0, 0.5, 1.1))
    save("Event/splash", svg(160, 80, drops))


# ---- signs, shapes


def signs():
    ring = lambda width, color: f'<circle cx="80" cy="80" r="44" fill="none" stroke="{color}" stroke-width="{width}"/>'
    save("Event/circle", svg(160, 160, ring(38, ink) + ring(27, good) + f'<path d="M46 62Q54 44 74 39" fill="none" {line(7, "#8FE0B4")}/>'))
    cross = lambda width, color: f'<path d="M44 44L116 116M116 44L44 116" {line(width, color)}/>'
    save("Event/cross", svg(160, 160, cross(42, ink) + cross(31, danger) + f'<path d="M42 40L62 60" fill="none" {line(7, "#FFB3AC")}/>'))


def shadows():
    """All creatures as shapes: who they are is not told yet. The file bears the creature's id."""
    color = '<feColorMatrix values="0 0 0 0 .29 0 0 0 0 .34 0 0 0 0 .47 0 0 0 1 0"/>'
    plain = f'<filter id="plain" color-interpolation-filters="sRGB">{color}</filter>'
    for number, (look, element) in enumerate(creatures.CREATURES, 1):
        art = bodies.build(f"CH_m{number:05}", look(), element).posed("MM_idle_001", 0)
        left, top, right, bottom = art.box
        size = 132 / max(right - left, bottom - top)
        place_ = f'transform="translate({72 - size * (left + right) / 2:.2f} {72 - size * (top + bottom) / 2:.2f}) scale({size:.3f})"'
        save(f"Event/PT{number:05}", svg(144, 144, f'{plain}<g filter="url(#plain)"><g {place_}>{art.svg}</g></g>'))


# ---- what moves


def machine(address, **states):
    """For each state its length, the state that follows ("" if none does, None if it repeats), and keys by "path value"."""
    made = []
    for name, (length, after, curves) in states.items():
        curves = [{"path": where.split()[0], "value": where.split()[1], "keys": keys} for where, keys in curves.items()]
        clip = {"length": length, "curves": curves, **({"loops": True} if after is None else {})}
        made.append({"name": name, "clip": clip, **({"transitions": [{"to": after, "after": 1}]} if after else {})})
    save_machine(address, {"states": made})


def animations():
    beat = [[0, 1, 1, 1], [0.3, 1, -0.7, 1], [0.6, 1, 1, 1], [0.9, 1, -0.7, 1], [1.2, 1, 1, 1]]
    rise = [[0, 0, 0], [0.3, 0, 6], [0.6, 0, 0], [0.9, 0, 6], [1.2, 0, 0]]
    machine("Animation/Magpie", Flying=(1.2, None, {"Bird/Wing scale": beat, "Bird anchoredPosition": rise}))
    # One brings a present, lets it fall and flies away.
    machine(
        "Animation/MagpieGift",
        Rest=(1, None, {}),
        BG_024=(
            1.4,
            "",
            {
                "GetItem/Bird anchoredPosition": [[0, 0, 124], [0.3, 0, 132], [0.45, 0, 120], [1.4, 420, 360]],
                "GetItem/Bird scale": [[0, -0.8, 0.8, 1], [0.5, -0.8, 0.8, 1], [0.6, 0.8, 0.8, 1]],  # it turns round
                "GetItem/Bird/Wing scale": [[0.15 * i, 1, 1 if i % 2 else -0.7, 1] for i in range(10)],
                "GetItem/Picture anchoredPosition": [[0, 0, 34], [0.3, 0, 40], [0.5, 0, 0]],
                "GetItem/Picture scale": [[0, 1, 1, 1], [0.5, 1, 1, 1], [0.6, 1.15, 0.85, 1], [0.75, 0.94, 1.08, 1], [0.9, 1, 1, 1]],
            },
        ),
    )
    # A dumpling falls into the pot, where two swim already.
    swim = [[0, 0, 0], [0.5, 0, 5], [1, 0, 0], [1.5, 0, -4], [2, 0, 0]]
    machine(
        "Animation/DumplingPot",
        idle=(
            2,
            None,
            {
                "Floating anchoredPosition": swim,
                "Steam alpha": [[0, 0.9], [1, 0.5], [2, 0.9]],
                "Falling alpha": [[0, 0]],
                "Splash alpha": [[0, 0]],
            },
        ),
        put_in=(
            1.1,
            "idle",
            {
                "Falling anchoredPosition": [[0, 0, 330], [0.4, 0, 112], [0.55, 0, 60]],
                "Falling alpha": [[0, 0], [0.08, 1], [0.45, 1], [0.55, 0]],
                "Splash alpha": [[0, 0], [0.38, 0], [0.42, 1], [0.8, 0]],
                "Splash scale": [[0, 0.5, 0.5, 1], [0.4, 0.5, 0.5, 1], [0.8, 1.2, 1.2, 1]],
                "Floating anchoredPosition": [[0, 0, 0], [0.42, 0, -8], [0.6, 0, 26], [0.85, 0, 0], [1.1, 0, 0]],
                "Front scale": [[0, 1, 1, 1], [0.4, 1, 1, 1], [0.5, 1.06, 0.92, 1], [0.66, 0.97, 1.05, 1], [0.8, 1, 1, 1]],
            },
        ),
    )


def all():
    bridge()
    pots()
    signs()
    shadows()
    animations()
