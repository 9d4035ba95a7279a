"""The card that tells who somebody is, and all that changes how he looks."""
from parts import *

FIGURE = at("ul", 24, 100, 524, 604)


def on_stage(name, kind, clip):
    """Where a figure stands: AvatarRoot is the place of its feet, and how large it is."""
    stand = {"anchorMin": [0.5, 0], "anchorMax": [0.5, 0], "offset": [0, 96], "sizeDelta": [0, 0], "scale": [1.7, 1.7, 1]}
    figure_ = person("Example", {"offset": [0, 0], "sizeDelta": [10, 10]}, "girl_elf", clip)
    return owner(kind, node(name, fill(), children=[known(node("Stand", stand, children=[figure_]), AvatarRoot="")]))


def landscape(*children):
    lake = node("Place", at("c", -80, 0, 1056, 604), [image("Background/bg_lake", sliced=False)])
    return node("View", fill(10, 14, 10, 10), [part("Mask")], [lake, *children])


def player_card():
    tile = lambda icon, value, i: node(
        f"Number{i}",
        None,
        [image("Panel/round16", well)],
        [
            picture("Icon", at("l", 10, 0, 48, 48), icon),
            known(text("Value", fill(60, 0, 12, 0), value, 28, ink, "Right", bold=True, least=16), quantityMiddle=[""]),
        ],
    )
    tiles = [
        tile(icon, value, i)
        for i, (icon, value) in enumerate(
            (("UnlockIcon/pets", "42"), ("UnlockIcon/treasure", "18"), ("MedalIcon/PetMedal_01_01", "9"), ("UnlockIcon/wardrobe", "27"))
        )
    ]
    records = (
        (tr("ui_rec_bond", "同步等級", "Bond"), "24"), (tr("ui_rec_story", "主線", "Adventure"), "3-4"), (tr("ui_rec_arena", "競技場", "Arena"), "384"), (tr("ui_rec_duel", "決鬥", "Duels"), "--"), (tr("ui_rec_sheep", "睡睡羊", "Sleepy sheep"), "184,200"),
        (tr("ui_rec_witch", "暗夜魔女", "Dark witch"), "96,400"), (tr("ui_rec_water", "水之塔", "Water tower"), "F12"), (tr("ui_rec_fire", "火之塔", "Fire tower"), "F9"), (tr("ui_rec_wind", "風之塔", "Wind tower"), "F11"), (tr("ui_rec_endless", "無盡之塔", "Endless tower"), "F31"),
    )  # fmt: skip
    lines = [
        node(
            f"Record{i}",
            None,
            [row(6, "MiddleLeft", (14, 14, 0, 0)), image("Panel/round12", "#FFFDF7" if i % 4 in (1, 2) else "#FBF1DD")],
            [
                node("Name", None, [label(21, soft, least=14), what, FREE]),
                known(text("Value", None, value, 23, ink, bold=True), quantityBttom=[""]),
            ],
        )
        for i, (what, value) in enumerate(records)
    ]
    guild = known(
        node(
            "Guild",
            across("u", 172, 68, 16, 16),
            [image("Panel/round16", chosen)],
            [
                known(emblem("Emblem", at("l", 10, 0, 58, 58)), guildPanel=""),
                known(told("Name", fill(80, 0, 56, 0), "Lantern", 25, bold=True, least=16), guildNameText=""),
                node("Arrow", at("r", 18, 0, 24, 24), [image("Panel/next", accent, sliced=False)]),
                known(ghost("Open", fill()), guildNameButton=""),
            ],
        ),
        guildNameRoot="",
    )
    info = known(
        paper(
            "Info",
            across("u", 100, 604, 564, 24),
            [
                node(
                    "Portrait",
                    at("ul", 18, 18, 140, 140),
                    [image(color=NOTHING, target=True), does("ShowFrameChoicePopup")],
                    [
                        node("Back", fill(12, 12, 12, 12), [image("Panel/disc", "#BFE3F7", sliced=False)]),
                        known(node("Picture", fill(12, 12, 12, 12), [image("CharIcon/char_02", sliced=False)]), playerIcon=""),
                        known(node("Frame", fill(), [image("CharIconFrame/frame_05", sliced=False)]), playerFrame=""),
                    ],
                ),
                known(sign("EditLook", at("ul", 112, 112, 56, 56), "Icon/edit", "ShowFrameChoicePopup", size=30), titleEditBtn=""),
                known(told("Name", at("ul", 182, 18, 370, 54), "Maple", 36, bold=True, least=20), playerName=""),
                known(sign("EditName", at("ur", 16, 14, 60, 60), "Icon/edit", "ShowPlayerNamePopUI", size=32), playerEditorBtn=""),
                node(
                    "Title",
                    at("ul", 182, 72, 300, 44),
                    children=[
                        known(picture("Picture", at("l", 0, 0, 122, 44), "ItemIcon/title_03"), titleIcon=""),
                        known(
                            node(
                                "None",
                                fill(),
                                [image("Panel/round12", well)],
                                [
                                    known(
                                        text("Text", fill(12, 0, 12, 0), tr("ui_no_title", "沒有頭銜", "No title yet"), 20, soft),
                                        playerTitle="",
                                    )
                                ],
                                active=False,
                            ),
                            noTitleObj="",
                        ),
                    ],
                ),
                node(
                    "Id",
                    at("ul", 182, 118, 420, 44),
                    [row(8, "MiddleLeft")],
                    [
                        text("Sign", None, "ID", 20, soft),
                        known(text("Value", None, "2612-0907-41", 22, soft), playerUid=""),
                        node(
                            "Copy",
                            None,
                            [
                                image("Panel/round12", well, target=True),
                                does("CopyGuid", kind="Button"),
                                row(0, "MiddleCenter", (12, 12, 4, 4)),
                            ],
                            [text("Text", None, tr("ui_copy", "複製", "Copy"), 20, accent, bold=True)],
                        ),
                    ],
                ),
                node(
                    "Online",
                    at("ur", 16, 84, 190, 36),
                    [row(6, "MiddleRight")],
                    [
                        known(node("Dot", None, [image("Panel/disc", good, sliced=False), sized(18, 18)]), onlineIcon=""),
                        known(text("State", None, "Online", 20, good, bold=True), onlineStatusText=""),
                        node("Since", None, [row(0)], [known(text("Time", None, "2026-12-20", 19, soft), onlineTime="")], active=False),
                    ],
                ),
                guild,
                node(
                    "Numbers", across("u", 252, 64, 16, 16), [part("GridLayout", cellSize=[156, 64], spacing=[9, 0], fixedCount=4)], tiles
                ),
                node(
                    "Records", across("u", 330, 258, 16, 16), [part("GridLayout", cellSize=[322, 46], spacing=[8, 6], fixedCount=2)], lines
                ),
            ],
        ),
        playerInfoPanel="",
    )
    to_wardrobe = node(
        "Tabs",
        across("d", 20, 76, 24, 24),
        [part("ToggleGroup", allowsNone=True)],
        [
            known(
                toggle_button("Wardrobe", tr("ui_wardrobe", "衣櫥", "Wardrobe"), "UnlockIcon/wardrobe"),
                objToggle=[""],
                clothObj="",
                clothNotice="Notice",
            )
        ],
    )
    shown = known(on_stage("Figure", "PlayerCardAvatar", "G/G_wave_001"), playerCardAvatar="")
    outfits = sign("Outfits", at("ur", 26, 26, 68, 68), "Icon/help", "OpenWebUrl", size=44)
    card_page = paper("Card", FIGURE, [landscape(shown), to_wardrobe, outfits])
    to_card = node(
        "Tabs",
        across("d", 20, 76, 24, 24),
        [part("ToggleGroup", allowsNone=True)],
        [known(toggle_button("Card", tr("ui_card", "名片", "Card"), "UnlockIcon/profile"), objToggle=["", 0])],
    )
    wardrobe_ = node(
        "AvatarPage",
        fill(),
        children=[
            {
                "name": "Figure",
                "children": [known({"name": "View", "children": [{"name": "Figure"}]}, playerCardAvatarShow="Figure"), to_card],
            }
        ],
        template="AvatarUI",
        active=False,
    )
    save_screen(
        "PlayerCardUI",
        [
            meadow(),
            title_bar(tr("ui_player_card", "玩家名片", "Player card")),
            card_page,
            info,
            known(wardrobe_, avatarUI=""),
            known(node("Rename", fill(), template="PlayerNamePopUI", active=False), playerNamePopUI=""),
            known(node("Looks", fill(), template="FrameChoicePopup", active=False), frameChoicePopup=""),
        ],
    )


def toggle_button(name, what, icon):
    return node(
        name,
        fill(),
        [image("Panel/button_plain", target=True), part("Toggle")],
        [
            node("Face", fill(3, 9, 3, 3), [image("Panel/face_plain")]),
            picture("Icon", at("l", 24, 3, 52, 52), icon),
            text("Text", fill(84, 6, 24, 0), what, 28, accent, "Center", bold=True, least=16),
            node("Notice", at("ur", -8, -8, 32, 32), template="NoticeItem", active=False),
        ],
    )


# ---- what he wears


def wardrobe():
    """It is a page of the player's card, and a screen of its own with a sky behind it."""
    tabs = [
        node(
            f"Kind{i}",
            None,
            [image("Panel/tab", target=True), does("SwitchKind", 21 + i, "Toggle", "changed", isOn=i == 0, mark="./Open")],
            [
                node("Open", fill(0, -4), [image("Panel/tab_open")], active=i == 0),
                picture("Icon", at("c", 0, -2, 48, 48), f"SuitIcon/AT{21 + i}001"),
                known(node("Notice", at("ur", -6, -8, 28, 28), template="NoticeItem", active=False), noticeItems=[""]),
            ],
        )
        for i in range(10)
    ]

    def piece(name, icon=None, rarity=None, chosen=False, isLocked=False, isNew=False, active=None):
        cell = [
            known(thing("Icon", fill(), icon, rarity=rarity, Select=chosen), item=""),
            known(
                node(
                    "Lock",
                    fill(),
                    [image("Panel/round12", "#FFF5E0A6")],
                    [picture("Sign", at("c", 0, 0, 48, 48), "Panel/lock")],
                    active=isLocked,
                ),
                lockObj="",
            ),
            known(node("Notice", at("ur", -8, -8, 30, 30), template="NoticeItem", active=isNew), notice=""),
        ]
        made = node(name, {"sizeDelta": [120, 120]}, children=cell, active=active)
        return owner("FashionItem", made, fashionInfoPage="Closet/Chosen")

    hats = [piece(f"Example{i}", f"SuitIcon/AT2100{i + 1}", "bbaasc"[i], i == 0, i > 3, i == 2) for i in range(6)]
    pieces = known(
        endless("Pieces", fill(10, 168, 10, 10), known(piece("Piece"), item=""), grid(120, 120, 12, 5, (8, 8, 8, 8)), hats),
        scroll="",
        scrollFocus="",
    )
    pieces["components"].append(part("ScrollFocusController", scrollRect="./", viewport="./"))
    nothing = known(
        node(
            "Nothing",
            fill(20, 160, 20, 20),
            children=[
                picture("Picture", at("c", 0, 30, 130, 130), "UnlockIcon/wardrobe"),
                text("Text", at("c", 0, -66, 560, 44), tr("ui_closet_empty", "這裡還是空的", "Nothing hangs here yet"), 26, soft, "Center"),
            ],
            active=False,
        ),
        EmptyPage="",
    )
    ways = [
        known(way("Way", active=False), cloneObject=""),
        way("Example0", "SourceIcon/mall", "Store"),
        way("Example1", "SourceIcon/event", "Events"),
    ]
    info = owner(
        "FashionInfoPage",
        plate(
            "Chosen",
            across("d", 14, 146, 14, 14),
            [
                known(thing("Icon", at("l", 16, 0, 112, 112), "SuitIcon/AT21001", rarity="b"), icon=""),
                known(
                    text("Name", at("ul", 146, 12, 292, 44), "Straw Hat", 27, ink, bold=True, least=18),
                    titleSecond="",
                    **{"AvatarUI.choiceItemName": ""},
                ),
                known(node("Ways", at("ul", 146, 66, 300, 62), [row(8)], ways), btnGroup="", resourceGroup=""),
                known(button("Wear", at("r", 16, 0, 190, 92), "Main", tr("ui_wear", "穿上", "Wear"), size=29), **{"AvatarUI.BtnUse": ""}),
                known(
                    button("TakeOff", at("r", 16, 0, 190, 92), "Plain", tr("ui_take_off", "脫下", "Take off"), size=29, active=False),
                    **{"AvatarUI.RemoveBtn": ""},
                ),
            ],
        ),
    )
    stage = known(on_stage("Figure", "PlayerCardAvatarShow", "G/G_idle_001"), playerCardAvatarShow="")
    save_part(
        owner(
            "AvatarUI",
            node(
                "AvatarUI",
                fill(),
                children=[
                    node("Alone", fill(), children=[meadow(), title_bar(tr("ui_wardrobe", "衣櫥", "Wardrobe"))], active=False),
                    paper(
                        "Figure",
                        FIGURE,
                        [
                            landscape(stage),
                            sign("Album", at("ur", 26, 26, 68, 68), "UnlockIcon/collection", "GoToFashiondex", size=46),
                            sign("Reset", at("ur", 26, 104, 68, 68), "Icon/refresh", "RestNowServerAvatar", size=44),
                        ],
                    ),
                    node("Kinds", at("ul", 564, 100, 692, 62), [grid(66, 62, (3, 0), 10, (0, 0, 0, 0)), part("ToggleGroup")], tabs),
                    paper("Closet", fill(564, 16, 24, 158), [pieces, nothing, info]),
                ],
            ),
        )
    )
    save_drawn(node("AvatarUI", fill(), children=[{"name": "Alone", "active": True}], template="AvatarUI"))


# ---- how he shows himself


def decoration(name, sprite=None, chosen=False, isOwned=True, isNone=False, active=None):
    """A portrait, a frame or a title to choose."""
    grey = {} if isOwned else {"material": "Custom/UI/GrayScale"}
    made = node(
        name,
        None,
        [image(color=NOTHING, target=True), part("ButtonPlus")],
        [
            known(node("Back", fill(), [image("Panel/cell", **grey)], active=not isNone), bg=""),
            known(node("Picture", fill(8, 8, 8, 8), [image(sprite, sliced=False, keepsShape=True, **grey)], active=not isNone), image=""),
            known(
                node(
                    "None",
                    fill(),
                    [image("Panel/cell")],
                    [text("Text", fill(6, 0, 6, 0), tr("looks_none", "不使用", "None"), 22, soft, "Center", bold=True, least=14)],
                    active=isNone,
                ),
                textUI="",
            ),
            known(
                node(
                    "Chosen",
                    fill(-7, -7, -7, -7),
                    [part("Toggle", isOn=chosen, isInteractable=False, mark="./Ring")],
                    [node("Ring", fill(), [image("Panel/cell_chosen")], active=chosen)],
                ),
                selectToggle="",
            ),
        ],
        active=active,
    )
    return owner("FrameItem", made, buttonPlus="./", grayMaterial="Custom/UI/GrayScale")


def choices(rect, pattern, field, **fields):
    """A box of decorations; one of them is chosen."""
    frames = [decoration(f"Example{i}", f"CharIcon/char_{i:02}", i == 5, i < 16) for i in (5, 1, *range(6, 25))]
    listed = window("Items", fill(8, 8, 8, 8), [known(pattern, **{field: ""}), *frames], grid(104, 104, 14, 5, (10, 6, 10, 10)))
    listed["children"][0]["components"].append(part("ToggleGroup", allowsNone=True))
    return node("Box", rect, [image("Panel/round16", well)], [known(listed, **fields)])


def looks():
    """Portrait, frame and title, as others see them."""
    kinds = [
        known(
            node(
                name,
                None,
                [part("Toggle", isOn=i == 0, mark="./after")],
                [node("Text", parts=[what, part("Label", style={"size": 25})])],
                "Choice",
            ),
            objToggle=[""],
        )
        for i, (name, what) in enumerate(
            (
                ("Portraits", tr("looks_portraits", "頭像", "Portrait")),
                ("Frames", tr("looks_frames", "頭像框", "Frame")),
                ("Titles", tr("looks_titles", "頭銜", "Title")),
            )
        )
    ]
    no_title = lambda: known(
        node(
            "NoTitle",
            at("u", 0, 196, 200, 60),
            children=[text("Text", fill(), tr("ui_no_title", "沒有頭銜", "No title yet"), 21, soft, "Center")],
            active=False,
        ),
        titleIconNoneText="",
    )
    preview = plate(
        "Preview",
        at("ul", 32, 92, 264, 372),
        [
            node(
                "Portrait",
                at("u", 0, 22, 168, 168),
                children=[
                    node("Back", fill(14, 14, 14, 14), [image("Panel/disc", "#BFE3F7", sliced=False)]),
                    known(picture("Picture", fill(14, 14, 14, 14), "CharIcon/char_05"), playerIcon=""),
                    known(picture("Frame", fill(), "CharIconFrame/frame_05"), playerFrame=""),
                ],
            ),
            known(picture("Title", at("u", 0, 196, 166, 60), "CharTitle/title_03"), titleIcon=""),
            no_title(),
            known(text("Name", across("d", 74, 36, 12, 12), "Explorer", 25, ink, "Center", bold=True, least=16), iconNameText=""),
            known(
                text("Source", across("d", 10, 60, 12, 12), "Reach the lighthouse", 20, soft, "Center", wraps=True, least=14, anchor="Top"),
                sourceText="",
            ),
        ],
    )
    box = choices(fill(320, 28, 32, 172), decoration("Item", active=False), "cloneFrameItem", content="Content", scrollRect="")
    save_part(
        over(
            "FrameChoicePopup",
            "FrameChoicePopup",
            980,
            600,
            tr("looks", "我的形象", "My looks"),
            [
                preview,
                node("Kinds", at("ul", 320, 92, 628, 64), [grid(198, 64, 17, 3, (0, 0, 0, 0)), part("ToggleGroup")], kinds),
                box,
                known(button("Confirm", at("dl", 32, 28, 264, 88), "Main", says("Confirm"), "OnSelectEnter", size=30), selectBtn=""),
            ],
            leave="HideUI",
            active=None,
        )
    )
    preview = plate(
        "Preview",
        at("ul", 32, 92, 264, 240),
        [
            known(picture("Title", at("u", 0, 40, 222, 80), "CharTitle/title_03"), titleIcon=""),
            known(
                text("Source", across("d", 16, 70, 12, 12), "Reach the lighthouse", 21, soft, "Center", wraps=True, least=14, anchor="Top"),
                sourceText="",
            ),
            known({**no_title(), "rect": at("u", 0, 50, 222, 60)}),
        ],
    )
    box = choices(fill(320, 28, 32, 92), decoration("Item", active=False), "cloneFrameItem", titleContent="Content")
    titles = [decoration("Example0", isNone=True)] + [
        decoration(f"Example{i}", f"CharTitle/title_{i:02}", i == 3, i < 5) for i in (3, 1, 2, 4, 5, 6)
    ]
    items = box["children"][0]["children"][0]["children"]
    items[1:] = titles
    save_part(
        over(
            "TitleChoicePopup",
            "TitleChoicePopup",
            980,
            480,
            tr("looks_title", "選擇頭銜", "Choose a title"),
            [preview, box, known(button("Confirm", at("dl", 32, 28, 264, 88), "Main", says("Confirm"), "Submit", size=30), selectBtn="")],
            leave="HideUI",
            active=None,
        )
    )


def rename():
    price = known(
        node(
            "Price",
            children=[
                known({"name": "Icon"}, costIcon=""),
                known({"name": "Text", "components": [part("Label", text="300")]}, costText=""),
            ],
        )
    )
    save_part(
        over(
            "PlayerNamePopUI",
            "PlayerNamePopUI",
            640,
            304,
            says("240026"),
            [
                known(writing("Input", across("u", 92, 76, 32, 32), tr("rename_hint", "新名字", "Your new name"), 7), inputField=""),
                known(button("Free", at("d", 0, 28, 320, 88), "Main", says("240026"), "OnReName", size=30), comnBtn=""),
                known(
                    node("Paid", at("d", 0, 28, 320, 88), [does("OnReName")], [node("Face", children=[price])], "SpendButton", False),
                    comnBtnCost="",
                ),
            ],
            leave="HideUI",
            active=None,
        )
    )


def all():
    wardrobe()
    looks()
    rename()
    player_card()
