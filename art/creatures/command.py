"""The sign of a commander's skill, which flies across the whole screen: a look for each skill."""
from figure import Figure
from moves import keys
from pen import blob, line, oval, patch, spot, total

SIGNS = dict(
    command_01=("#E5534B", line("-34,78 -34,-74", 13) + line("-34,78 -34,-74", 6, "#FFF3D2") +
                blob("-28,-70! 62,-66! 40,-34! 62,-2! -28,0!", "#FF7A6B", patch("-28,-22! 44,-20! 58,-2! -28,0!", "#E5534B"))),
    command_02=("#3FAE6A", blob("-22,-66! 22,-66! 22,-22! 66,-22! 66,22! 22,22! 22,66! -22,66! -22,22! -66,22! -66,-22! -22,-22!",
                                "#7BE08A", patch("-22,24! 22,24! 22,66! -22,66!", "#5FC878"))),
    command_03=("#8A5BD9", blob("14,-78! -46,10! -8,10! -20,78! 46,-18! 8,-18! 34,-78!", "#FFD45E",
                                patch("-8,10! -20,78! 46,-18! 20,-6!", "#F5B02E"))),
    command_04=("#3E8BFF", blob("0,-76! 60,-54! 56,16 0,78! -56,16 -60,-54!", "#9CCBFF",
                                patch("0,-76! 60,-54! 56,16 0,78!", "#6FAEF5"))),
    command_05=("#F0862E", blob("-34,14! -6,14! 6,72! -22,72!", "#FFF3D2") +
                blob("-66,-18! -42,-22! 42,-66! 42,66! -42,22! -66,18!", "#FFD45E",
                     patch("-66,4! 42,14! 42,66! -42,22! -66,18!", "#F5B02E")) +
                line("48,-74 48,74", 13) + line("48,-74 48,74", 6, "#FFF3D2")))


def band(color):
    edge = "-300,-92! 340,-92! 300,92! -340,92!"
    return patch("-300,-112! 340,-112! 300,112! -340,112!", "#1F2937") + patch(edge, color)


def figure():
    made = Figure("Command")
    for bone, at in (("band", (0, 0)), ("rush", (0, 0)), ("sign", (0, 0))):
        made.bone(bone, at=at)
        made.slot(bone, bone, {}, shows=bone)
    rush = total(line(f"{x},{y} {x + length},{y}", 7, "#FFFFFF") for x, y, length in
                 ((-560, -62, 260), (-120, -38, 320), (-480, 10, 180), (60, 34, 420), (-300, 64, 300), (330, -70, 220)))
    for skin, (color, sign) in SIGNS.items():
        disc = oval(0, 0, 128, 128, "#2B3F73", width=9) + oval(0, 0, 112, 112, "#3F5FB5", spot(-30, -46, 60, 40, "#5878CC"),
                                                             width=8, ink="#FFC445")
        made.wear(skin, "band", "band", band(color), 3)
        made.wear(skin, "sign", "sign", disc + sign, 1.4)
    made.wear("default", "rush", "rush", rush.faded(0.5), 3)
    made.clip("animation", 1.8, {
        "band": {"position": keys("0:-2600,0 0.22:0,0 1.5:40,0 1.8:2600,0"), "scale": [[0, 3, 1]]},
        "rush": {"position": [[0, -1900, 0], [1.8, 1900, 0]], "scale": [[0, 1.6, 1]]},
        "sign": {"position": keys("0:-900,0 0.3:0,0 1.5:30,0 1.8:1500,0"),
                 "scale": keys("0:0.4,0.4 0.3:1.25,1.25 0.42:1,1"), "angle": keys("0:40 0.34:-6 0.46:0")}
    }, {})
    return made


def save(catalog):
    figure().save(catalog)
