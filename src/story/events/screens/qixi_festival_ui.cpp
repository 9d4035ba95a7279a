/*
 * Shows which creatures can be paired for a festival, and the quests that go with it. ShowActivity
 * parses the activity's coefficient into definition, which both tabs then read: Materials turns it
 * into a list of creatures and silhouettes, and RefreshMissions picks one quest from each chain.
 * The quests are drawn again whenever the quest list changes, the creatures only when the activity
 * is shown.
 */
#include "core/control_bindings.h"
#include "core/string_tool.h"
#include "core/subscriptions.h"
#include "data/state/data_center.h"
#include "engine/base/log.h"
#include "engine/scene/register.h"
#include "engine/ui/layout.h"
#include "engine/ui/template_rows.h"
#include "notices/notice_item.h"
#include "router/go_to.h"
#include "story/events/event_definitions.h"
#include "story/events/screens/activity_page.h"
#include "story/events/screens/event_pets.h"
#include "story/events/screens/event_quests.h"
#include "ui/widgets/icons/beast_icon.h"

namespace client {

/// A creature, or the silhouette of one whom the player is to find for it.
class MaterialItem : public Component {
    DESCRIBE(MaterialItem, Component, FIELDS(beastIcon, shadowImage))

 public:
    // Exactly one of the two pictures is visible, and a silhouette wins over the icon. It is
    // already at hand, so the task is then empty; only the icon gives the caller something to wait
    // for. Setting a null sprite clears what the item showed before.
    Task<> Show(const std::string& petId, const std::shared_ptr<const Sprite>& silhouette) {
        beastIcon->Object().SetActive(!silhouette);
        shadowImage->Object().SetActive(bool(silhouette));
        shadowImage->SetSprite(silhouette);
        return silhouette ? Task<>() : ShowPetKind(*beastIcon, petId);
    }

 private:
    Ref<BeastIcon> beastIcon;
    Ref<Image> shadowImage;
};
REGISTER(MaterialItem)

/// The festival of pairs: which creatures may have a special young together, and quests about it.
class QixiFestivalUI : public ActivityPage {
    DESCRIBE(QixiFestivalUI, ActivityPage,
             FIELDS(materialShadowSprites, infoToggle, missionToggle, missionToggleNoticeItem, infoPanel, missionPanel,
                    materialGridLayout, ROW(materialItemTemplate), detailButton, gotoButton, questItems))

 private:
    // One entry of the grid. For a silhouette taken straight from the sprites, petId is the name
    // of the sprite.
    struct Material {
        std::string petId;
        std::shared_ptr<const Sprite> silhouette;  ///< null for a creature that is shown as it is
    };

    void InitOnceEvents() override;
    void ShowActivity() override;
    void ShowMaterials();
    std::vector<Material> Materials() const;
    void AddMates(std::vector<Material>& to, const std::string& petId) const;
    void RefreshMissions();
    void OpenTargetPetDetail();

    Silhouettes materialShadowSprites;
    Ref<Toggle> infoToggle, missionToggle;
    Ref<NoticeItem> missionToggleNoticeItem;
    Ref<SceneObject> infoPanel, missionPanel;
    Ref<GridLayout> materialGridLayout;
    Ref<MaterialItem> materialItemTemplate;
    // Declared after the template that its initializer names, as members are initialised in the
    // order of their declaration.
    TemplateRows<MaterialItem> materials{materialItemTemplate};
    Ref<ButtonPlus> detailButton, gotoButton;
    std::vector<Ref<ScrollQuestItem>> questItems;

    EventMatingActivityHelper::Definition definition;
    PageTabs tabs{this, 0};
    Subscriptions subscriptions{this};
};
REGISTER(QixiFestivalUI)

void QixiFestivalUI::InitOnceEvents() {
    // The order of these calls gives the tabs their numbers, so ShowNow(0) means the creatures.
    tabs.Add(infoToggle, {infoPanel});
    tabs.Add(missionToggle, {missionPanel});
    constexpr const char* pairingHouse = "NC00005";
    Extensions::On(*gotoButton, [] { GoTo(pairingHouse); });
    Extensions::On(*detailButton, [this] { OpenTargetPetDetail(); });
    subscriptions.Listen<&QixiFestivalUI::RefreshMissions>(NotifyKey::RefreshQuestList);
}

void QixiFestivalUI::ShowActivity() {
    const auto& id = Activity().activityId;
    // Has to come first, since the tab, the creatures and the quests below all read definition.
    definition = EventMatingActivityHelper::ParseActivityCoefficient(id, Activity().Row().activity_coefficient);
    missionToggleNoticeItem->RegisterNotice({{NoticeId::NoticeQixiFestival, id}});
    // Without a quest group there is nothing to list, so the tab itself goes. Returning to tab 0
    // afterwards makes sure that the page doesn't open on a tab that has just been hidden.
    missionToggle->Object().SetActive(definition.QuestGroupId > 0);
    tabs.ShowNow(0);
    ShowMaterials();
    RefreshMissions();
}

// ---- who belongs together

void QixiFestivalUI::ShowMaterials() {
    const auto shown = Materials();
    FitInOneLine(*materialGridLayout, shown.size());
    materials.Fill(shown, [this](MaterialItem& item, const Material& material) {
        Track(item.Show(material.petId, material.silhouette), "千里共嬋娟 BeastIcon:" + material.petId);
    });
}

// The order here is the order on the screen: first all silhouettes, if the activity wants them,
// then each displayed pet directly followed by its mates. With pets A and B, where only A has a
// mate M with a silhouette, the second part is A, M, B.
std::vector<QixiFestivalUI::Material> QixiFestivalUI::Materials() const {
    std::vector<Material> found;
    if (definition.ShowAllMaterialShadows)
        for (const auto& silhouette : materialShadowSprites)
            if (silhouette) found.push_back({silhouette->name, silhouette});
    for (const auto& petId : definition.DisplayPetIds) {
        // An unknown pet is logged and gets no icon, but its mates are still looked up below.
        if (Find<pet_base>(petId))
            found.push_back({petId, nullptr});
        else
            Log::Error("[QixiFestivalUI] 找不到 BeastIcon 對應幻獸種類：petId={}", petId);
        AddMates(found, petId);
    }
    return found;
}

void QixiFestivalUI::AddMates(std::vector<Material>& to, const std::string& petId) const {
    for (const auto* pair : EventMatingActivityHelper::GetEventMatingList(petId)) {
        const auto mate = EventMatingActivityHelper::GetPartnerPetId(*pair, petId);
        const auto silhouette = IsValid(mate) ? SilhouetteOf(materialShadowSprites, mate) : nullptr;
        // A mate without a silhouette is passed over without a log entry, so the grid can show
        // fewer mates than the pairs name.
        if (silhouette) to.push_back({mate, silhouette});
    }
}

void QixiFestivalUI::OpenTargetPetDetail() {
    // The target comes from the coefficient and may be empty. The click then only leaves a log
    // entry.
    if (!definition.TargetPetId.empty()) return TellOfPetKind(definition.TargetPetId);
    Log::Error("[QixiFestivalUI] 找不到共鳴目標幻獸，取消開啟幻獸詳細：activityId={}", Activity().activityId);
}

// ---- its quests

/// Of each chain the one that he is at.
void QixiFestivalUI::RefreshMissions() {
    // The quest list can change while the page is closed. Nothing is lost by leaving here, because
    // ShowActivity refreshes as well.
    if (!IsOpen()) return;
    QuestData::QuestList current;
    for (const auto& chain : QuestChains(definition.QuestGroupId)) {
        // The first quest not yet claimed stands for its chain: of claimed, complete, open it is
        // the second. If all are claimed the last one stays visible as finished. A chain must have
        // at least one quest, since back() needs one.
        const auto next = std::ranges::find_if(chain, [](const auto& one) { return one->state != QuestItem::Claimed; });
        current.push_back(next == chain.end() ? chain.back() : *next);
    }
    // An empty list is normal when there is no group. With a group it means that its quests
    // haven't come, and the next RefreshQuestList draws them.
    if (definition.QuestGroupId > 0 && current.empty())
        Log::Error("[QixiFestivalUI] 尚未收到任務群組資料：questGroupId={}", definition.QuestGroupId);
    // The quest items are fixed references from the scene and not rows made from a template, so
    // their number doesn't grow with the chains. The log entry tells how many the scene would
    // need.
    if (current.size() > questItems.size())
        Log::Error("[QixiFestivalUI] QuestItem 數量少於任務鏈：questGroupId={}, required={}, available={}",
                   definition.QuestGroupId, current.size(), questItems.size());
    Track(ShowEventQuests(questItems, current, {}), "千里共嬋娟任務獎勵");
}

}  // namespace client
