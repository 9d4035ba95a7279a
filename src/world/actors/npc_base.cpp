/*
 * Gives residents their plate and mark when they start, and looks up the dialogue id of one in the
 * scene.
 */
#include "world/actors/npc_base.h"

#include "core/string_tool.h"
#include "data/tables/rows/npc_data.h"
#include "data/tables/table.h"
#include "engine/scene/register.h"
#include "world/actors/character_info.h"
#include "world/actors/rainbow_cup_mark.h"

namespace client {

REGISTER(NpcBase)
REGISTER(Npc)
REGISTER(NpcEventType)

void NpcBase::Started() {
    // Without a guid the npcID stands in for it, so two such residents with one npcID share a
    // guid.
    if (guid.empty()) {
        guid = npcID;
        SetPos(Position(), true);
    }
    const auto* row = Find<npc_data>(npcID);
    npcName = row ? Text(row->npc_name) : "";
    ShowName(InfoType::npc, npcName);
    RainbowCupMark::AddTo(*this);
}

std::string Npc::GetNpcDialogs() const {
    const auto* row = Find<npc_data>(npcID);
    return row ? row->npc_dialogs : "";
}

}  // namespace client
