"""The islands: the cup's, by day and by night, the harbour, and the one where many fight.

Each is a meadow with a beach in a sea that gets deep slowly. What is small and in nobody's way is part of the ground;
it grows where neither paths nor things are.
"""
import random

from buildings import THINGS
from island_things import THINGS as OWN
from life import boat
from plaza import *

X, Z, REACH = CX, 46, 43  # the middle, and how far from it one can walk
SIDES = 84
ROOM = {name: max([1.2, *(max(w, d) / 2 + max(abs(x), abs(z)) for x, z, w, d, _ in solids)])
        for name, _, solids, *_ in THINGS + OWN} | {"Ring": 6, "RingRed": 6}


def coast(a):
    return 46.8 + 1.3 * math.sin(3 * a + 1) + .9 * math.sin(5 * a + 4) + .5 * math.sin(9 * a)


def meadow_edge(a):
    return coast(a) - 6.6 - .8 * math.sin(7 * a) - .4 * math.sin(11 * a + 2)


class Land:
    def __init__(self, seed, things, ways, places=()):
        """`ways` are a width and the points that a path leads through, `places` round ones: x, z and radius."""
        self.s, self.rng = Solid(), random.Random(seed)
        self.taken = [(x, z, ROOM.get(kind, 0) * (more[1] if len(more) > 1 else 1)) for kind, x, z, *more in things]
        self.taken += places
        self.sea_and_meadow()
        for width, *points in ways:
            self.way(width, points)

    def ring(self, kind, low, high):
        """Between two lines around the middle, each a radius, a height and a part of the way between the colours."""
        at = lambda line, k: (lambda a: (X + line[0](a) * math.cos(a), line[1], Z + line[0](a) * math.sin(a)))(
            math.tau * k / SIDES)
        shade = lambda line, point: (*point, line[2](point) if callable(line[2]) else line[2])
        for k in range(SIDES):
            corners = [shade(line, at(line, i)) for line, i in ((low, k), (low, k + 1), (high, k + 1), (high, k))]
            self.s.soft(corners if low[0](0) else corners[1:], kind)

    def sea_and_meadow(self):
        def sunny(point):
            x, _, z = point
            return .56 + .24 * math.sin(.19 * x + 1.6 * math.sin(.13 * z)) + .16 * math.sin(.43 * x + .37 * z)

        rows = 9
        lines = [(lambda a, part=k / rows: part * meadow_edge(a), 0, sunny) for k in range(rows + 1)]
        for low, high in zip(lines, lines[1:]):
            self.ring("meadow", low, high)
        off = lambda far: lambda a: coast(a) + far
        lip = lambda a: meadow_edge(a) + .4
        self.ring("meadow", (meadow_edge, 0, .05), (lip, -.02, 0))
        sea = [(lip, -.02, .02), (off(-2), -.02, .1), (off(0), -.12, .2), (off(1.6), -.34, .3), (off(2.8), -.42, .37),
               (off(6.5), -.45, .5), (off(9.5), -.45, .58), (off(22), -.45, .78), (off(46), -.45, 1),
               (off(190), -.45, 1)]
        for low, high in zip(sea, sea[1:]):
            self.ring("shore", low, high)

    def way(self, width, points):
        """A path that bends softly, with flat stones on it."""
        ends = [points[0], *points, points[-1]]
        line = []
        for a, b, c, d in zip(ends, ends[1:], ends[2:], ends[3:]):
            steps = max(2, round(math.dist(b, c) / 2))
            for i in range(steps):
                t = i / steps
                line.append([.5 * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t +
                                   (3 * q - p - 3 * r + s) * t ** 3) for p, q, r, s in zip(a, b, c, d)])
        line.append(list(points[-1]))
        sides = []
        for i, (x, z) in enumerate(line):
            (a, b), (c, d) = line[max(i - 1, 0)], line[min(i + 1, len(line) - 1)]
            length = math.hypot(c - a, d - b)
            sides.append(((b - d) / length / 2, (c - a) / length / 2, 1 + .07 * math.sin(i * .9)))
        for wide, y, color in ((width + .9, .03, "path2"), (width, .045, "path")):
            edges = [[(x + k * nx * wide * w, y, z + k * nz * wide * w) for k in (1, -1)]
                     for (x, z), (nx, nz, w) in zip(line, sides)]
            for (a, b), (c, d) in zip(edges, edges[1:]):
                self.s.face([a, c, d, b], color)
            for x, z in (points[0], points[-1]):
                self.s.disc(x, y, z, wide / 2, color, 12)
        for (x, z), (nx, nz, _) in zip(line, sides):
            side = self.rng.uniform(-.7, .7) * width
            self.flat(x + nx * side, z + nz * side, self.rng.uniform(.25, .55), .06, "stone2")
            self.taken.append((x, z, width / 2 + .5))

    def flat(self, x, z, r, y, color, sides=6):
        """A stone, a leaf or a petal that lies there."""
        turn = self.rng.uniform(0, 1)
        self.s.face([(x + r * self.rng.uniform(.8, 1.1) * math.cos(-math.tau * (k + turn) / sides), y,
                      z + r * .8 * math.sin(-math.tau * (k + turn) / sides)) for k in range(sides)], color)

    def round(self, x, z, *rings):
        """A paved place: radius and colour of each ring, from outside in."""
        for i, (r, color) in enumerate(rings):
            self.s.disc(x, .06 + i * .008, z, r, color, 32, rings[i + 1][0] if i + 1 < len(rings) else 0)

    def star(self, x, z, r, color, other, y=.13, points=8):
        for k in range(points * 2):
            at = lambda i: (x + r * (.42, 1)[i % 2] * math.sin(math.pi * i / points), y,
                            z + r * (.42, 1)[i % 2] * math.cos(math.pi * i / points))
            self.s.face([(x, y, z), at(k), at(k + 1)], (color, other)[k % 2])

    def free(self, count, room, inner=0, outer=None):
        """So many places where nothing is yet, on the meadow or that far from the middle."""
        found = 0
        for _ in range(count * 8):
            a, part = self.rng.uniform(0, math.tau), self.rng.uniform(0, 1) ** .5
            r = part * (meadow_edge(a) - .8) if outer is None else self.rng.uniform(inner, outer)
            x, z = X + r * math.cos(a), Z + r * math.sin(a)
            if all(math.hypot(x - p, z - q) > room + far for p, q, far in self.taken):
                yield x, z
                found += 1
                if found == count:
                    return

    def tufts(self, count):
        for x, z in self.free(count, .3):
            size = self.rng.uniform(.7, 1.25)
            for side, lean, high in ((-.14, -.17, .3), (0, .03, .44), (.15, .19, .28)):
                a = x + side * size
                self.s.soft([(a - .09 * size, 0, z, .25), (a + lean * size, high * size, z + .1, .9),
                             (a + .09 * size, 0, z, .25)], "meadow")

    def flowers(self, drifts, *colors):
        for i, (x, z) in enumerate(list(self.free(drifts, 1.4))):
            for k in range(self.rng.randint(4, 7)):
                a, r = k * 2.4, .35 + k * .2
                self.flower(x + 1.3 * r * math.cos(a), z + r * math.sin(a), colors[i % len(colors)])

    def flower(self, x, z, color, high=.42):
        self.s.face([(x - .04, 0, z), (x - .02, high, z + .02), (x + .04, 0, z)], "leaf")
        for r, near, sides, paint in ((.2, 0, 6, color), (.09, .03, 4, "lamp")):
            self.s.face([(x + r * math.cos(a), high + near + r * .7 * math.sin(a), z - near + r * .7 * math.sin(a))
                         for a in (-math.tau * k / sides for k in range(sides))], paint)

    def strewn(self, count, *colors, size=.16):
        """Leaves or petals that have fallen."""
        for i, (x, z) in enumerate(self.free(count, -3)):
            self.flat(x, z, size * self.rng.uniform(.7, 1.3), .15, colors[i % len(colors)], 4)

    def beach(self):
        """Pebbles and shells."""
        for i, (x, z) in enumerate(self.free(90, .2, 40.5, 45)):
            if math.hypot(x - X, z - Z) > meadow_edge(math.atan2(z - Z, x - X)) + .8:
                self.s.ball(x, 0, z, self.rng.uniform(.12, .34), ("white", "rock", "path2", "flower")[i % 4], .6, 5, 3)

    def written(self, name):
        self.s.write(name)
        rim = [[round(X + REACH * math.cos(math.tau * k / 16), 2), 0, round(Z + REACH * math.sin(math.tau * k / 16), 2)]
               for k in range(17)]
        return walkable(name, [corner for a, b in zip(rim, rim[1:]) for corner in ([X, 0, Z], b, a)])


def around(x, z, r, kinds, count, first=0.):
    """Things in a circle, one kind after the other."""
    return [(kinds[k % len(kinds)], round(x + r * math.cos(math.tau * (k + first) / count), 1),
             round(z + r * math.sin(math.tau * (k + first) / count), 1)) for k in range(count)]


def grove(x, z, *kinds):
    """Trees that stand together, with what grows at their feet."""
    spots = ((0, 0), (3.6, 1.4), (-3.2, 2), (1.4, -2.6), (-2.2, -2.2), (4.6, -1.6))
    return [(kind, round(x + a, 1), round(z + b, 1), 0, (1.15, .9, 1, .85, .95, .8)[i])
            for i, (kind, (a, b)) in enumerate(zip(kinds, spots))]


SEA = [("Hills", 0, 0), ("Crag", 30, 106, 0, 1.6), ("Crag", 50, 118, 40, 2.4), ("Crag", 101, 104, 90, 1.9),
       ("Crag", 14, 78, 70, 1.3), ("Crag", 117, 70, 10, 1.4), ("Keep", 79, 128, 0, .55), ("Sail", 78, 108, 0, 1.5),
       ("Sail", 40, 102, 0, 1.1),
       ("Sail", 8, 60), ("Sail", 122, 48, 0, 1.2)]


def cup():
    """Four guardians around their champion, and the prize in the middle."""
    # Each ring is turned so that no pillar stands between its guardian and the camera.
    guards = [*(("Ring", x, z, 30) for x, z in ((40, 40), (88, 40), (46, 66), (82, 66))), ("RingRed", 64, 76, 30, 1.3)]
    flags = [(f"Banner{color}", x + side, z + 5.5)
             for color, x, z in (("Red", 40, 40), ("Green", 88, 40), ("Blue", 46, 66), ("Gold", 82, 66),
                                 ("Violet", 64, 78)) for side in (-7, 6)]
    things = [*SEA, ("Cup", CX, CZ, 0, .8), ("Rainbow", 64, 59, 0, 1.3), *guards, *flags,
              *around(CX, CZ, 11.2, ("Lamp",), 8, .5), ("Flowers", 55, 50), ("Flowers", 73, 50), ("Flowers", 56, 31),
              ("Flowers", 72, 31), ("Balloons", 53, 35), ("Balloons", 75, 35), ("Balloons", 57, 60),
              ("Balloons", 71, 60),
              ("Benches", 29, 54), ("Benches", 99, 54), ("Bench", 52, 45), ("Bench", 76, 45),
              *grove(30, 30, "Blossom", "Tree2", "Bush"), *grove(98, 30, "Tree2", "Blossom", "Bush"),
              *grove(34, 76, "Blossom", "Tree2", "Blossom", "Bush"),
              *grove(94, 76, "Tree2", "Blossom", "Tree2", "Bush"),
              *grove(48, 16, "Blossom", "Bush"), *grove(82, 16, "Tree2", "Bush"),
              *(("Bush", x, z) for x, z in ((54, 68), (74, 68), (48, 53), (80, 53))),
              *(("Palm", x, z) for x, z in ((23, 44), (25, 64), (105, 46), (103, 64), (42, 8), (88, 9), (50, 86),
                                            (79, 86)))]
    ways = [(5.5, (64, 6), (64, 24), (64, 42), (64, 60), (64, 72)), (4, (64, 42), (52, 39), (40, 36)),
            (4, (64, 42), (76, 39), (88, 36)), (4, (62, 52), (54, 59), (46, 62)), (4, (66, 52), (74, 59), (82, 62)),
            (3, (40, 36), (31, 44), (29, 51)), (3, (88, 36), (97, 44), (99, 51))]
    land = Land(5, things, ways, [(CX, CZ, 10.5), (64, 23, 4.5)])
    rainbow_ = ("red", "gold", "lamp", "green", "blue", "violet")
    land.round(CX, CZ, (10.4, "stone2"), (9.7, "stone"), *((8.6 - i * .34, color) for i, color in enumerate(rainbow_)),
               (6.56, "stone"))
    land.star(CX, CZ, 6.2, "stone2", "path")
    land.round(64, 23, (4.4, "stone2"), (3.9, "stone"), (3.2, "violet"), (2.9, "stone"))
    land.star(64, 23, 2.6, "gold", "lamp")
    land.tufts(420)
    land.flowers(60, "flower", "white", "violet", "gold", "blue")
    land.strewn(150, "leaf3", "leaf2", "white")
    land.beach()
    ground_ = land.written("island_cup")
    tags = [*((f"Guard_{i}", x, z - 3, "") for i, (_, x, z, *_) in enumerate(guards, 1)),
            ("Tournament", 64, 26, "NC00012")]
    scene("Scene002", ground_, things, tags, "day", "palette_rainbow", "2", (CX, 9.5, 6))
    scene("Scene005", ground_, things, tags, "night", "palette_rainbow_hard", "5", (CX, 9.5, 6))


def harbour():
    things = [*SEA, ("Dock", 64, 86), ("Dock", 44, 83), ("Dock", 84, 83), ("StallBlue", 48, 58), ("StallRed", 80, 58),
              ("Cottage", 34, 62), ("Cottage", 94, 62), ("Board", 70, 62), ("Arena", 90, 30, 0, .7),
              ("Lighthouse", 100, 78), ("Cargo", 54, 78), ("Cargo", 75, 79), ("Cargo", 38, 74), ("Flowers", 55, 50),
              ("Flowers", 73, 50), *((f"Banner{color}", x, z) for color, x, z in
                                     (("Red", 57, 68), ("Blue", 70, 68), ("Gold", 57, 38), ("Green", 70, 38))),
              *(("Lamp", x, z) for x, z in ((56, 74), (72, 74), (40, 46), (88, 46), (58, 28), (70, 28))),
              *grove(30, 32, "Tree", "Tree2", "Bush", "Rock"), *grove(44, 24, "Tree2", "Bush"),
              *grove(102, 46, "Tree", "Bush"), *grove(27, 50, "Tree", "Bush"),
              *(("Palm", x, z) for x, z in ((24, 62), (32, 78), (92, 82), (105, 60), (54, 87), (74, 88), (50, 8),
                                            (80, 8)))]
    land = Land(7, things, [(6, (64, 10), (64, 40), (64, 84)), (4, (34, 56), (48, 50), (64, 48), (80, 50), (94, 56)),
                            (4, (64, 78), (54, 80), (44, 82)), (4, (64, 78), (74, 80), (84, 82))], [(64, 48, 6)])
    land.round(64, 48, (6, "stone2"), (5.4, "stone"), (4, "blue"), (3.7, "stone"))
    land.star(64, 48, 3.4, "blue", "white")
    land.tufts(360)
    land.flowers(50, "flower", "white", "gold")
    land.beach()
    scene("Scene003", land.written("island_harbour"), things, [("FightIsLand", 64, 66, "NC00023")], "day", "palette",
          "3", (CX, 9.5, 6), life=[boat((90, 112), (74, 118), (60, 112), (62, 102), (76, 99), (88, 104))])


def brawl():
    """A ring on trodden earth, a camp on one side of it and a ground for training on the other."""
    things = [*SEA, ("RingRed", X, Z, 30, 1.4),
              *(("Torch", X + x, Z + z) for x, z in ((-11, -7), (11, -7), (-11, 8), (11, 8))),
              ("BannerRed", 57, 60), ("BannerBlue", 70, 60), ("BannerGold", 49, 52), ("BannerViolet", 78, 52),
              ("Campfire", 43, 50), ("Tent", 38, 55), ("TentBlue", 45, 58), ("Cargo", 36, 47), ("Tent", 34, 38),
              ("Weapons", 84, 56), ("Dummy", 88, 50), ("Dummy", 92, 47), ("Palisade", 90, 57), ("Palisade", 95.4, 55),
              ("Palisade", 100, 51, 40), ("Weapons", 90, 38), ("Ruin", 64, 70), ("Ruin", 86, 70, 20, .8),
              ("Ruin", 47, 24, -20, .8), ("Wreck", 28, 66, 30), ("Cargo", 84, 26),
              *grove(54, 74, "Fir", "Tree", "Bush", "Rock"), *grove(75, 76, "Tree2", "Fir", "Bush", "Rock"),
              *grove(38, 70, "Tree", "Tree2", "Bush"), *grove(96, 66, "Fir", "Tree2", "Rock"),
              *grove(30, 30, "Tree2", "Fir", "Bush", "Rock"), *grove(97, 34, "Tree", "Tree2", "Bush", "Rock"),
              *grove(76, 19, "Tree", "Bush", "Rock"), *grove(55, 14, "Fir", "Tree2", "Bush"),
              ("Logs", 55, 28, 15), ("Sign", 69, 29), ("Mushrooms", 53, 25), ("Mushrooms", 74, 33),
              ("Logs", 76, 27, -25),
              ("Bush", 49, 31), ("Bush", 79, 32), ("Bush", 58, 21), ("Bush", 71, 20),
              *(("Rock", x, z) for x, z in ((50, 37), (79, 40), (25, 46), (104, 44)))]
    ways = [(4.5, (64, 8), (65, 20), (64, 33)), (3.5, (54, 48), (43, 46), (34, 43)),
            (3.5, (74, 48), (86, 46), (97, 45)),
            (3.5, (64, 58), (65, 66), (62, 80)), (3, (43, 46), (33, 56), (28, 62))]
    land = Land(11, things, ways, [(X, Z, 14)])
    for r, y, color in ((14, .03, "path2"), (13.2, .045, "path")):
        far = lambda a: r + .5 * math.sin(5 * a) + .3 * math.sin(8 * a + 1)
        edge = [(X + far(a) * math.cos(a), y, Z + far(a) * math.sin(a))
                for a in (-math.tau * k / 60 for k in range(60))]
        for a, b in zip(edge, edge[1:] + edge[:1]):
            land.s.face([(X, y, Z), a, b], color)
    land.star(X, Z, 4.6, "rock2", "red", .12)
    for k in range(60):
        a, r = k * 2.4, 8.6 + k % 7 * .7
        land.flat(X + r * math.cos(a), Z + r * math.sin(a), land.rng.uniform(.2, .6), .06, ("path2", "stone2")[k % 2])
    land.tufts(420)
    land.flowers(34, "flower", "white", "red")
    land.strewn(240, "leaf", "leaf2", "leaf3", size=.2)
    land.beach()
    scene("Scene004", land.written("island_wild"), things, [("Middle", CX, 40, "")], "dusk", "palette_autumn", "4",
          (CX, 9.5, 10))


def build():
    for name, solid, solids, shadow in OWN:
        thing(name, solid, *solids, shadow=shadow, narrow=1.5)
    cup()
    harbour()
    brawl()


if __name__ == "__main__":
    build()
