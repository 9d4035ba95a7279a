"""The covers of the fable books: one scene for each tale, in a golden frame."""
from draw import *
from theme import gold, save, svg

WIDTH, HEIGHT = 110, 140  # of a book; its scene is 74 x 96


def glow(x, y, r, color="#FFF3C2"):
    return "".join(c(x, y, r * size, color, 0).replace("/>", f' fill-opacity="{alpha}"/>') for size, alpha in ((1, 0.25), (0.72, 0.35), (0.46, 0.9)))


def sparks(spots, color="#FFFFFF"):
    return "".join(f(star(x, y, size, 0.35, 4), color) for x, y, size in spots)


def courage():
    """A small lion between dark firs."""
    firs = "".join(
        f(f"M{x} {y}L{x - w} {y + h}H{x + w}Z", color) for x, y, w, h, color in ((12, 14, 17, 70, "#2F6B52"), (62, 10, 18, 72, "#2F6B52"), (-2, 34, 16, 56, "#24543F"),
                                                                                 (76, 30, 17, 60, "#24543F")))
    mane = "".join(c(37 + 13 * math.cos(i * math.pi / 4), 59 + 13 * math.sin(i * math.pi / 4), 7, "#E8873A", 0) for i in range(8))
    lion = (e(37, 84, 12, 11, "#F9C463", 3) + mane + c(37, 59, 13, "#F9C463", 3) + c(32, 57, 1.9, ink, 0) + c(42, 57, 1.9, ink, 0) +
            f("M34.5 62H39.5L37 65Z", ink) + l("M37 65V67M33 68Q35 70 37 67Q39 70 41 68", width=1.6))
    return r(0, 0, 74, 96, 0, "#4E8F73", 0) + glow(37, 50, 36) + firs + f("M0 84Q37 74 74 84V96H0Z", "#7DBB5F") + lion


def tides():
    """The sea brings a letter by night."""
    waves = "".join(f(f"M0 {y}Q9 {y - 6} 18 {y}T37 {y}T55 {y}T74 {y}V96H0Z", color) for y, color in ((46, "#3E78D6"), (56, "#5B97EA"), (66, "#8DBDF6")))
    letter = t(r(30, 36, 36, 25, 2, "#FFF8E2", 3) + l("M31 37L48 51L65 37", width=2.6) + c(48, 52, 4, "#E5534B", 0), -12, 34, 0.82, -12)
    return r(0, 0, 74, 96, 0, "#243B78", 0) + glow(54, 20, 20) + sparks(((14, 14, 4), (28, 30, 3), (10, 34, 2.6))) + waves + f(
        "M0 80Q30 70 74 78V96H0Z", "#F2DDA8") + letter


def rainbow():
    """Two friends below a rainbow."""
    arcs = "".join(
        f'<circle cx="37" cy="66" r="{radius}" fill="none" stroke="{color}" stroke-width="6"/>'
        for radius, color in ((44, "#F0736A"), (38, "#F9B24E"), (32, "#FBE06A"), (26, "#7ACB84"), (20, "#6FA8F5")))
    friend = lambda x, color: c(x, 74, 8, color, 2.6) + c(x - 3, 73, 1.5, ink, 0) + c(x + 3, 73, 1.5, ink, 0) + l(f"M{x - 2} 77Q{x} 79 {x + 2} 77", width=1.5)
    cloud = lambda x, y: "".join(c(x + dx, y - dy, size, "#FFFFFF", 0) for dx, dy, size in ((-8, 0, 6), (0, 3, 8), (8, 0, 6)))
    return r(0, 0, 74, 96, 0, "#B9E2FB", 0) + arcs + cloud(10, 66) + cloud(64, 66) + f("M0 78Q37 70 74 78V96H0Z", "#8CD07F") + friend(
        28, "#FFC445") + friend(46, "#F58BB0")


def hearth():
    """One lit window on a night of snow."""
    house = (f("M48 30H55V46H48Z", "#7B4B3A") + p("M18 54L37 36L58 54Z", "#FFFFFF", 3) + r(22, 54, 32, 26, 2, "#B8694A", 3) + glow(38, 66, 18, "#FFE08A") +
             r(32, 60, 12, 12, 1.5, "#FFE08A", 2.6) + l("M38 60V72M32 66H44", width=1.8))
    snow = "".join(c(x, y, size, "#FFFFFF", 0) for x, y, size in ((10, 12, 2.2), (24, 22, 1.6), (34, 10, 2), (62, 14, 2.2), (68, 34, 1.7), (8, 40, 2), (16, 60, 1.6), (64, 58, 2)))
    return r(0, 0, 74, 96, 0, "#3A3F72", 0) + snow + house + f("M0 78Q24 70 44 79T74 77V96H0Z", "#EEF5FF")


def breeze():
    """A kite in the wind."""
    kite = p("M44 16L60 36L40 58L26 32Z", "#F2603C", 3) + f("M44 16L60 36L42 36Z", "#FFC445") + f("M26 32L42 36L40 58Z", "#FFC445") + l("M44 16L40 58M26 32L60 36", width=2)
    tail = l("M40 58Q28 66 34 76T22 92", "#FFFFFF", 2.4) + "".join(f(f"M{x - 5} {y - 3}L{x} {y}L{x - 5} {y + 3}ZM{x + 5} {y - 3}L{x} {y}L{x + 5} {y + 3}Z", "#3F7BF0") for x, y in ((33, 68), (32, 80)))
    wind = l("M4 22H16Q24 22 22 15T13 15M4 44H14M54 70H66Q74 70 71 62T63 63M50 80H70", "#FFFFFF", 3, 0.8)
    return r(0, 0, 74, 96, 0, "#7CCBE8", 0) + wind + tail + kite + f("M0 88Q37 80 74 88V96H0Z", "#7DBB5F")


def tree():
    """The old tree, with a face in its bark."""
    crown = "".join(c(x, y, size, color, 0) for x, y, size, color in ((18, 36, 17, "#3F8F55"), (56, 36, 17, "#3F8F55"), (37, 22, 19, "#57A966"), (28, 40, 15, "#6DBD74"), (48, 42, 14, "#57A966")))
    trunk = p("M29 46Q30 70 18 84H56Q44 70 45 46Z", "#9A6B46", 3)
    face = l("M31 62Q33 60 35 62M39 62Q41 60 43 62", width=2.2) + l("M33 70Q37 74 41 70", width=2.2)
    return r(0, 0, 74, 96, 0, "#F6E3A6", 0) + glow(60, 16, 16) + f("M0 80Q37 72 74 80V96H0Z", "#8CC46B") + trunk + crown + face + "".join(
        c(x, y, 3, "#F2603C", 0) for x, y in ((22, 30), (50, 26), (38, 38)))


def medal():
    """A medal on a curtain."""
    folds = "".join(f(f"M{x} 0H{x + 7}V96H{x}Z", "#7338B5") for x in range(4, 74, 14))
    ribbon = p("M24 10L37 44L50 10H40L37 20L34 10Z", "#E5534B", 3)
    disc = c(37, 58, 20, gold, 3) + c(37, 58, 14.5, "#FFE08A", 0) + p(star(37, 58, 10.5, 0.5), "#FFF8E2", 2.4)
    return r(0, 0, 74, 96, 0, "#8B4BD1", 0) + folds + glow(37, 58, 36) + ribbon + disc + sparks(((12, 36, 4), (62, 40, 5), (16, 78, 4), (60, 80, 3.4)))


def feast():
    """Soup for whoever comes."""
    checks = "".join(r(x, y, 9.25, 8, 0, "#FFFFFF", 0) for row_, y in enumerate((72, 80, 88)) for x in [9.25 * i for i in range(8)] if (int(x / 9.25) + row_) % 2)
    steam = l("M28 38Q22 30 28 24T28 10M38 34Q32 26 38 20T38 6M48 38Q42 30 48 24T48 10", "#FFFFFF", 3.2, 0.75)
    bowl = e(37, 50, 26, 8, "#F9A64E", 3) + p("M11 50Q13 76 28 78H46Q61 76 63 50Q37 66 11 50Z", "#3F7BF0", 3) + c(30, 49, 3.5, "#7DBB5F", 0) + c(44, 50, 3.5, "#F2603C", 0) + l(
        "M18 62Q22 70 28 72", "#FFFFFF", 2.4, 0.7)
    return r(0, 0, 74, 96, 0, "#F2A07A", 0) + r(0, 72, 74, 24, 0, "#E5534B", 0) + checks + steam + bowl


def stars():
    """Someone small counts the stars."""
    sky = sparks(((12, 14, 5), (30, 8, 3), (24, 26, 3.4), (44, 20, 6), (62, 12, 4), (60, 34, 4.4), (12, 40, 4), (40, 40, 3), (26, 52, 2.6), (66, 52, 3)), "#FFE99A")
    child = c(34, 70, 6, "#FFD9B8", 2.4) + p("M26 88Q26 76 34 76T42 88Z", "#E5534B", 2.4) + l("M40 80L49 70", width=2.6) + f("M28 68Q34 58 40 68Z", "#7B4B3A")
    return r(0, 0, 74, 96, 0, "#20265E", 0) + f("M0 0H74V46Q37 24 0 52Z", "#2C3580") + sky + f("M0 86Q34 76 74 88V96H0Z", "#3E7A6B") + child


BOOKS = {
    "courage": ("#3F7F5F", courage), "tides": ("#2F5FC4", tides), "rainbows": ("#E96F9D", rainbow), "hearths": ("#B8494A", hearth), "breezes": ("#2E8FB0", breeze),
    "trees": ("#8A6A3C", tree), "medals": ("#6A37A8", medal), "feasts": ("#D9703F", feast), "nights": ("#343C8F", stars)
}


def cover(color, scene):
    """Its back and its pages show at the right and below; the scene lies in a window of gold."""
    pages = r(9, 10, 98, 127, 8, dark(color), 4) + r(9, 9, 94, 122, 6, "#FFF8E2", 0) + l("M12 128H101M102 14V126", "#E2CC9C", 2)
    front = r(3, 3, 98, 124, 8, color, 4) + f("M6 5H15V125H6Z", dark(color, 0.35)) + l("M22 8H92", light(color, 0.5), 3)
    window = (r(20, 13, 76, 102, 9, gold, 3) + '<clipPath id="scene"><rect width="70" height="96" x="2" rx="6"/></clipPath>'
              f'<g transform="translate(21 16)"><g clip-path="url(#scene)">{scene}</g></g>')
    return pages + front + window + c(58, 119, 3, gold, 0)


def all():
    for name, (color, scene) in BOOKS.items():
        drawn = f'<g stroke-linejoin="round" stroke-linecap="round">{cover(color, scene())}</g>'
        for end, size in (("", 1.4), ("_large", 3)):
            save(f"BeastMaster/fable_{name}{end}", svg(round(WIDTH * size), round(HEIGHT * size), drawn, f"0 0 {WIDTH} {HEIGHT}"))
