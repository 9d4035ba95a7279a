/*
 * Holds one dialogue as a flat row: its head data, then the ids of its lines in numbered columns
 * instead of a list. The numbered names let NumberedFields gather those ids into a vector, with
 * the prefix txt_id_ and std::string as the type.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A dialogue: its lines are rows of `dialogue_txt_data`.
struct dialogue_data {
    std::string dialog_group_id, dialogue_title, dialogue_outline;
    int ui_type = 0, autorun_first_event = 0;
    std::string event_options;
    // Numbering starts at 0 here and ends at 98, which makes 99 slots, so slot n lands at index n
    // of the gathered vector. Slots left empty are gathered too, because NumberedFields tests a
    // field's name and type but not its value; a caller has to skip the empty ones.
    std::string txt_id_0, txt_id_1, txt_id_2, txt_id_3, txt_id_4, txt_id_5, txt_id_6, txt_id_7, txt_id_8, txt_id_9,
        txt_id_10, txt_id_11, txt_id_12, txt_id_13, txt_id_14, txt_id_15, txt_id_16, txt_id_17, txt_id_18, txt_id_19,
        txt_id_20, txt_id_21, txt_id_22, txt_id_23, txt_id_24, txt_id_25, txt_id_26, txt_id_27, txt_id_28, txt_id_29,
        txt_id_30, txt_id_31, txt_id_32, txt_id_33, txt_id_34, txt_id_35, txt_id_36, txt_id_37, txt_id_38, txt_id_39,
        txt_id_40, txt_id_41, txt_id_42, txt_id_43, txt_id_44, txt_id_45, txt_id_46, txt_id_47, txt_id_48, txt_id_49,
        txt_id_50, txt_id_51, txt_id_52, txt_id_53, txt_id_54, txt_id_55, txt_id_56, txt_id_57, txt_id_58, txt_id_59,
        txt_id_60, txt_id_61, txt_id_62, txt_id_63, txt_id_64, txt_id_65, txt_id_66, txt_id_67, txt_id_68, txt_id_69,
        txt_id_70, txt_id_71, txt_id_72, txt_id_73, txt_id_74, txt_id_75, txt_id_76, txt_id_77, txt_id_78, txt_id_79,
        txt_id_80, txt_id_81, txt_id_82, txt_id_83, txt_id_84, txt_id_85, txt_id_86, txt_id_87, txt_id_88, txt_id_89,
        txt_id_90, txt_id_91, txt_id_92, txt_id_93, txt_id_94, txt_id_95, txt_id_96, txt_id_97, txt_id_98;

    // The names serve as column names, so renaming a field here also changes what a prefix search
    // finds. Keep the txt_id_ fields in rising order, since gathering does not sort them.
    RECORD(dialogue_data, dialog_group_id, dialogue_title, dialogue_outline, ui_type, autorun_first_event,
           event_options, txt_id_0, txt_id_1, txt_id_2, txt_id_3, txt_id_4, txt_id_5, txt_id_6, txt_id_7, txt_id_8,
           txt_id_9, txt_id_10, txt_id_11, txt_id_12, txt_id_13, txt_id_14, txt_id_15, txt_id_16, txt_id_17, txt_id_18,
           txt_id_19, txt_id_20, txt_id_21, txt_id_22, txt_id_23, txt_id_24, txt_id_25, txt_id_26, txt_id_27, txt_id_28,
           txt_id_29, txt_id_30, txt_id_31, txt_id_32, txt_id_33, txt_id_34, txt_id_35, txt_id_36, txt_id_37, txt_id_38,
           txt_id_39, txt_id_40, txt_id_41, txt_id_42, txt_id_43, txt_id_44, txt_id_45, txt_id_46, txt_id_47, txt_id_48,
           txt_id_49, txt_id_50, txt_id_51, txt_id_52, txt_id_53, txt_id_54, txt_id_55, txt_id_56, txt_id_57, txt_id_58,
           txt_id_59, txt_id_60, txt_id_61, txt_id_62, txt_id_63, txt_id_64, txt_id_65, txt_id_66, txt_id_67, txt_id_68,
           txt_id_69, txt_id_70, txt_id_71, txt_id_72, txt_id_73, txt_id_74, txt_id_75, txt_id_76, txt_id_77, txt_id_78,
           txt_id_79, txt_id_80, txt_id_81, txt_id_82, txt_id_83, txt_id_84, txt_id_85, txt_id_86, txt_id_87, txt_id_88,
           txt_id_89, txt_id_90, txt_id_91, txt_id_92, txt_id_93, txt_id_94, txt_id_95, txt_id_96, txt_id_97, txt_id_98)
};

}  // namespace client
