"""The screens of the moon festival: its quiz, and the pass that rewards right answers."""
from activities import level
from events import main
from parts import *


def standing(x, y, width, height, **more):
    """So far from the middle and the lower edge of 720 units, as the place behind."""
    return {**at("c", 0, 0, width, height), "pivot": [0.5, 0], "offset": [x, y - 360], **more}


def figure_(name, rect, field, skin, clip, *inner):
    """Somebody as the class dresses him."""
    parts_ = [part("SkeletonGraphic", isTarget=False), part("SpineMD")]
    return known(
        node(name, {**rect, "pivot": [0.5, 0]}, parts_, [*inner, person("Example", at("d", 0, 0, 10, 10), skin, clip)]), **{field: ""}
    )


def prop(name, field):
    """What he looks at or holds up."""
    return known(
        node(name, at("d", 0, 20, 200, 230), [part("SkeletonGraphic", skeleton=f"SkeletonData/{name}", isTarget=False)], active=False),
        **{field: ""},
    )


def quiz():
    score = [
        node("Icon", None, [image("Icon/star", sliced=False, keepsShape=True), sized(36, 36)]),
        known(text("Now", None, "12", 26, WHITE, bold=True), scoreText=""),
        text("Sign", None, "/", 22, "#C9D3E0"),
        known(text("All", None, "30", 22, "#C9D3E0"), scoreMaxText=""),
    ]
    time = [
        node("Icon", None, [image("Icon/time", sliced=False), sized(34, 34)]),
        known(text("Text", None, "12 d 04:20:11", 24, WHITE, bold=True), leftTimeText=""),
    ]
    token = lambda name, inner: node(
        name, None, [image("Panel/switch", "#33415C"), row(8, "MiddleCenter", (16, 20, 0, 0)), sized(-1, 52)], inner
    )
    bar_ = title_bar(says("EVENT008N"), token("Time", time), token("Score", score))
    bar_["children"][2]["rect"] = at("ur", 88, 10, 640, 52)
    rank = known(sign("Ranking", at("ur", 24, 12, 72, 72), "UnlockIcon/ranking", size=52), rankBtn="")

    board = lambda name, rect, *inner: node(name, rect, [image("Panel/card", target=True)], inner)
    rule = lambda name, y, icon, what: node(
        name,
        across("u", y, 72, 40, 40),
        children=[picture("Icon", at("l", 0, 0, 64, 64), icon), text("Text", fill(84, 0, 0, 0), what, 26, ink, wraps=True, least=20)],
    )
    info = board(
        "Info",
        at("c", 0, -30, 720, 400),
        rule("True", 36, "Event/circle", tr("ui_quiz_true", "說得對，就選 ○。", "It is true? Choose the circle.")),
        rule("False", 116, "Event/cross", tr("ui_quiz_false", "說錯了，就選 ×。", "It is not? Choose the cross.")),
        rule("Time", 196, "Icon/time", tr("ui_quiz_time", "時間到以前，都可以改變主意。", "You may change your mind until time is up.")),
        main("Go", at("d", 0, 28, 400, 92), says("activity_10106"), gotoButton=""),
    )

    def answer(name, x, icon, field):
        face = node("Face", fill(3, 9, 3, 3), [image("Panel/face_plain")])
        inner = [
            node("Chosen", fill(-10, -10, -10, -10), [image("Guide/frame")], active=False),
            face,
            picture("Icon", at("c", 0, 4, 176, 176), icon),
        ]
        looks = {"pressed": "#E6EDFA", "disabled": "#B9C0D0"}
        return known(
            node(
                name,
                standing(x, 196, 216, 216),
                [image("Panel/button_plain", target=True), part("Toggle", isOn=False, mark="./Chosen", look=looks)],
                inner,
            ),
            **{field: ""},
        )

    def result(name, icon, color, what, field):
        inner = [
            picture("Rays", at("c", 0, 0, 460, 460), "Panel/rays", color="#FFFFFF55"),
            node(
                "Sign", at("c", 0, 16, 132, 132), [image("Panel/disc", color, sliced=False)], [picture("Icon", at("c", 0, 0, 84, 84), icon)]
            ),
            text("Text", at("c", 0, -78, 360, 56), what, 36, WHITE, "Center", bold=True, line=4, least=24),
        ]
        return known(node(name, standing(184, 404, 10, 10), (), inner, active=False), **{field: ""})

    ask = board(
        "Board",
        at("u", 0, 100, 860, 132),
        known(text("Number", across("u", 12, 36, 130, 24), "Question 1", 24, accent, bold=True), questNumText=""),
        known(
            text("Text", fill(130, 10, 24, 44), "A creature can awaken up to fifteen stars.", 28, ink, bold=True, wraps=True, least=20),
            questContentText="",
        ),
        node(
            "Clock",
            at("l", 20, 0, 92, 92),
            [image("Panel/disc", accent, sliced=False)],
            [known(text("Text", fill(8, 8, 8, 8), "9", 52, WHITE, "Center", bold=True, least=30), countDownText="")],
        ),
    )
    player = figure_(
        "Player",
        standing(0, 66, 200, 230, scale=[1.3, 1.3, 1]),
        "playerSpine",
        "girl_human",
        "G/G_think_001",
        prop("Placard", "playerPlacardGraphic"),
    )
    following = button("Next", at("dr", 40, 28, 300, 88), "Main", "Next Question", size=30, active=False)
    questions = [
        player,
        answer("Circle", -400, "Event/circle", "correctAnswerToggle"),
        answer("Cross", 400, "Event/cross", "wrongAnswerToggle"),
        ask,
        result("Right", "Panel/check", good, tr("ui_quiz_right", "答對了！", "Correct!"), "correctObj"),
        result("Wrong", "Panel/cross", danger, tr("ui_quiz_wrong", "可惜！", "Not quite!"), "wrongObj"),
        known(following, nextButton="", nextButtonText="Face/Text"),
    ]
    prize = node(
        "Reward",
        fill(),
        children=[
            known(
                node("Dim", fill(-400, -200, -400, -200), [image(color="#0F1E3899", target=True), part("ButtonPlus")]),
                rewardPopupCloseButton="",
            ),
            node("Rays", at("c", 0, 0, 900, 900), [image("Panel/rays", "#FFF3C466", sliced=False)]),
            board(
                "Card",
                at("c", 0, 0, 560, 340),
                node("Ribbon", template="Ribbon", children=words(Title=[tr("ui_quiz_reward", "今日獎勵", "Today's reward")])),
                node(
                    "Count",
                    across("u", 66, 44, 24, 24),
                    [row(10, "MiddleCenter")],
                    [
                        text("Text", None, tr("ui_quiz_count", "今天答對", "Right answers today"), 26, soft),
                        known(text("Count", None, "3", 34, accent, bold=True), rewardCorrectCountText=""),
                    ],
                ),
                known(thing("Icon", at("c", 0, -24, 132, 132), "mooncake", "9", "a"), rewardItemIcon=""),
                text("Hint", across("d", 22, 32, 24, 24), tr("ui_tap_to_go_on", "點一下繼續", "Tap to go on"), 22, soft, "Center"),
            ),
        ],
        active=False,
    )
    save_screen(
        "MoonFesUI",
        [
            {"name": "Place", "template": "Places/HarvestMoon"},
            bar_,
            rank,
            known(node("Questions", fill(), [part("ToggleGroup", allowsNone=True)], questions, active=False), questGroup=""),
            known(info, infoGroup=""),
            known(prize, rewardPopup=""),
        ],
    )


def quiz_pass():
    """What right answers bring, from top to bottom."""
    steps = (
        (10, ("it00002", "500", "c"), ("it00001", "20", "s")),
        (20, ("it00700", "5", "c"), ("it00500", "3", "b")),
        (30, ("it00301", "1", "a"), ("it00015", "2", "a")),
        (40, ("it00002", "800", "c"), ("egg_wind", "1", "a")),
        (50, ("it00500", "2", "b"), ("it00001", "40", "s")),
        (60, ("mooncake", "3", "a"), ("gift_purple", "1", "s")),
    )

    def phase(name, step, active=None):
        made = level(name, *step, 46, active)
        for child, place_ in zip(made["children"], (at("l", 40, 0, 100, 100), at("c", 0, 0, 84, 44), at("r", 40, 0, 100, 100), fill())):
            child["rect"] = place_
        made["components"][0] = sized(-1, 116)
        return made

    rows_ = [known(phase("Phase", steps[0], False), passItem="")] + [phase("Example", step) for step in steps]
    listed = known(
        window("Phases", fill(12, 12, 12, 64), rows_, row(8, "UpperCenter", (0, 0, 66, 12), True, expandsWidth=True)),
        passScrollRect="",
        passItemParent="Content",
    )
    parts_ = [
        image("Panel/gauge"),
        IGNORED,
        part(
            "ScrollBar",
            isInteractable=False,
            isUpright=True,
            direction="LeftDown",
            look={"disabled": WHITE},
            handle="./Area/Fill",
            size=0.76,
        ),
    ]
    fill_ = node("Area", fill(3, 3, 3, 3), children=[node("Fill", fill(), [image("Panel/gauge_fill", gold)])])
    bar_ = known(
        node(
            "Bar",
            {"anchorMin": [0.5, 0], "anchorMax": [0.5, 1], "pivot": [0.5, 0.5], "offset": [0, 35], "sizeDelta": [20, -70]},
            parts_,
            [fill_],
        ),
        passScrollbar="",
    )
    line_ = known(node("LockLine", at("u", 0, -8, 420, 8), [image("Panel/round6", danger), IGNORED], active=False), lockLine="")
    listed["children"][0]["children"] = [bar_, *rows_, line_]
    heads = [
        text("Free", at("ul", 40, 16, 130, 40), says("ui_pass_free"), 24, soft, "Center", bold=True, least=18),
        text("Special", at("ur", 40, 16, 130, 40), says("ui_pass_special"), 24, ink, "Center", bold=True, least=18),
    ]
    way = node(
        "Way",
        {"anchorMin": [0.5, 0], "anchorMax": [0.5, 1], "pivot": [0.5, 0.5], "offset": [330, -36], "sizeDelta": [480, -120]},
        [image("Panel/card", target=True)],
        [*heads, listed],
    )

    counts = [
        text("Name", None, tr("ui_quiz_all", "答對題數", "Right answers"), 26, soft),
        known(text("Now", None, "46", 40, accent, bold=True), correctNumText=""),
        text("Sign", None, "/", 28, soft),
        known(text("All", None, "60", 28, soft), maxNumText=""),
    ]
    time = [
        node("Icon", None, [image("Icon/time", sliced=False), sized(32, 32)]),
        known(text("Text", None, "12 d 04:20:11", 26, ink, bold=True), leftTimeText=""),
    ]
    buy = known(
        node(
            "Buy",
            at("d", 0, 24, 400, 92),
            (),
            words(Face__Price__Text="300", Face__Price__Icon=[part("Image", sprite="ItemIcon/it00001")]),
            "SpendButton",
        ),
        buyPassBtn="",
        buyPassText="Face/Price/Text",
    )
    told = node(
        "Told",
        {**at("c", 0, 0, 560, 292), "offset": [-290, -190]},
        [image("Panel/card", target=True)],
        [
            node("Counts", across("u", 18, 56, 24, 24), [row(10, "MiddleCenter")], counts),
            node("Time", across("u", 76, 40, 24, 24), [row(8, "MiddleCenter")], time),
            text("What", across("d", 122, 40, 24, 24), says("ui_pass_open"), 26, ink, "Center", bold=True, least=18),
            buy,
        ],
    )
    friends = [
        figure("Seal", standing(-410, 318, 10, 10), 10, "MM_i_happy_001", 1.0),
        figure("Hedgehog", standing(-180, 318, 10, 10), 9, "MM_i_happy_001", 1.0, True),
    ]
    save_screen("MoonFesPassUI", [{"name": "Place", "template": "Places/HarvestMoon"}, title_bar(says("EVENT008N")), *friends, told, way])


def all():
    quiz()
    quiz_pass()
