"""The plaza's weather and the hours of its day.

What falls is drawn in three layers, near, middle and far from the camera, since all particles of one system lie as far
away as each other.
"""
from pen import glow, oval, path
from place import CATALOG, save, write
from plaza import AIR, by_hour, sunlight

LAYERS = (7, 13, 24)  # steps from the camera
DRAWN = "World/Weather"
# The moon stands right above the square, which would be as bright as by day.
HOURS = {**AIR, "night": ("#5A649C", "#5F72B4", "#C3D0FF", .2, ())}


def pictures():
    def draw(name, piece, size=(64, 64), colors=32):
        save(f"{CATALOG}/{DRAWN}/{name}.png", size, piece, 1, colors)

    def line(way, color, width, strength):
        return (f'<path d="{way}" fill="none" stroke="{color}" stroke-width="{width}" stroke-linecap="round" '
                f'opacity="{strength}"/>')

    draw("rain", line("M33 2L26 62", "#FFFFFF", 3, .35) + line("M33 2L26 62", "#FFFFFF", 1.4, .8))
    draw("flake", glow(16, 16, 15, "#FFFFFF", 1) + oval(16, 16, 6, fill="#FFFFFF"), (32, 32))
    draw("leaf", path("M8 50C6 24 26 8 56 8C56 38 38 58 14 54Z", "#FFFFFF") +
         line("M8 56L44 20M22 42L20 28M30 34L42 36", "#9A7A5A", 3, .55))
    draw("petal", path("M32 58C8 44 10 18 26 8L32 16L38 8C54 18 56 44 32 58Z", "#FFFFFF") +
         line("M32 54L32 30", "#E07A98", 3, .45))
    # Clear in the middle, so that figures stay in sight
    draw("rim", '<defs><radialGradient id="r" cx=".5" cy=".5" r=".72">'
         '<stop offset=".45" stop-color="#FFFFFF" stop-opacity="0"/><stop offset="1" stop-color="#FFFFFF"/>'
         '</radialGradient></defs><rect width="320" height="180" fill="url(#r)"/>', (320, 180), 64)


def falling(name, picture, count, size, speed, seconds, color, **more):
    """So many of them on each layer, of a size and a speed for a camera one step away. They appear and shrink away
    softly, wherever the camera goes."""
    def layer(i, far):
        system = {"type": "ParticleSystem", "sprite": f"{DRAWN}/{picture}", "space": "World",
                  "rate": round(count / seconds, 1), "most": count * 2, "lifetime": seconds,
                  "speed": round(speed * far, 2), "startSize": round(size * far, 3),
                  "endSize": round(size * far * .35, 3), "area": [round(far * 1.9, 1), 1, round(far * .95, 1)],
                  "startColor": color[:7] + "00", "endColor": color, **more}
        return {"name": f"Layer_{i}", "transform": {"position": [0, round(far * .12, 2), far], "angles": [72, 0, 0]},
                "components": [system]}

    return {"name": name, "active": False, "transform": {},
            "children": [layer(i, far) for i, far in enumerate(LAYERS)]}


def build():
    pictures()
    write(f"{CATALOG}/{DRAWN}/Sky.json",
          {"shader": "Skybox/Day",
           "values": {f"_{hour}Tex": f"World/sky_{sky}"
                      for hour, sky in (("Night", "night"), ("Dusk", "dusk"), ("Noon", "day"))}})
    lean = {"angles": [0, 0, -6]}
    rain = falling("Rain", "rain", 170, .11, 1.5, .55, "#EAF4FFE0")
    rain["transform"] = lean
    nothing = {"name": "Nothing", "active": False, "transform": {}}
    weather = [nothing, rain, falling("Sunshine", "flake", 5, .008, .02, 8, "#FFF3B0C0", spread=180),
               falling("Snow", "flake", 70, .016, .1, 7, "#FFFFFF", spread=40)]
    things = [nothing,
              falling("Leaves", "leaf", 18, .045, .12, 7, "#F2A65A", spread=55, spin=110),
              falling("Petals", "petal", 24, .032, .09, 8, "#FFC4D6", spread=60, spin=80)]
    whole = {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}

    def tint(name, flat, rim):
        edge = {"name": "Rim", "rect": whole,
                "components": [{"type": "Image", "sprite": f"{DRAWN}/rim", "color": rim, "isTarget": False}]}
        return {"name": name, "active": False, "rect": whole, "children": [edge],
                "components": [{"type": "Image", "color": flat, "isTarget": False}]}

    write(f"{CATALOG}/World/Weather.json",
          {"name": "Weather", "transform": {},
           "components": [{"type": "WeatherCtrl", "root": "Falling", "dayAndNight": "Sky",
                           "weatherFXRoot": "Falling/Weather", "fallingFXRoot": "Falling/Things",
                           "weatherPrefabs": [f"Falling/Weather/{w['name']}" for w in weather],
                           "fallingPrefabs": [f"Falling/Things/{t['name']}" for t in things]}],
           "children": [
               {"name": "Tint", "rect": {},
                "components": [{"type": "Canvas", "order": -60},
                               {"type": "WeatherScreenFX", "whiteScreenFX": "Tint/White", "darkScreenFX": "Tint/Dark"}],
                "children": [tint("White", "#E8F2FF18", "#FFFFFF50"), tint("Dark", "#1E335A22", "#14264A50")]},
               {"name": "Sky", "transform": {},
                "components": [{"type": "DayAndNight", "skyboxMaterial": f"{DRAWN}/Sky", "rotationSpeed": .15,
                                "fogGradient": by_hour(lambda air: air[1], HOURS),
                                "ambientGradient": by_hour(lambda air: air[0], HOURS),
                                "directionLightGradient": by_hour(sunlight, HOURS),
                                "skyboxTintGradient": [{"at": 0, "value": "#808080"}]}]},
               {"name": "Falling", "transform": {},
                "children": [{"name": "Weather", "transform": {}, "children": weather},
                             {"name": "Things", "transform": {}, "children": things}]}]})


if __name__ == "__main__":
    build()
