/*
 * Holds one episode as a flat row: its kind, display data, entry item and limits, followed by
 * numbered columns for its stages. NumberedFields turns those columns into a vector by walking the
 * described fields and keeping the std::string ones whose name is stage_id_ plus digits. The place
 * of a stage in that vector therefore comes from the order of the fields, not from a comparison of
 * their numbers.
 */
#pragma once

#include <string>

#include "engine/base/describe.h"

namespace client {

/// A map, tower or resource area: its stages in order, and the ticket it takes. Text id: `episode_name`.
struct episode_data {
    std::string episode_id;
    int episode_type = 0;
    // These fields have the same type as the stage ids, so only the name test keeps them out of
    // the gathered stages. A new string field named stage_id_ plus digits would be taken for a
    // stage.
    std::string episode_name, episode_icon, episode_bg_id, expend_it_id;
    // The zero initialisers give a default-made row defined values; without them these ints would
    // be indeterminate, while the strings start out empty by themselves.
    int episode_clear_type = 0, episode_clear_limit = 0, support_pet = 0;
    // Numbering starts at 1 and runs to 200, so stage_id_n lands at index n - 1 of the gathered
    // vector: stage_id_1 at 0 and stage_id_200 at 199. The name test cuts the nine characters of
    // the prefix from stage_id_200 and checks that the remaining 200 is all digits. The vector has
    // 200 entries however few stages are filled in, as empty ids are kept, so its size is not the
    // number of stages. Each row also carries all 200 strings, which makes passing it by reference
    // cheaper than copying it.
    std::string stage_id_1, stage_id_2, stage_id_3, stage_id_4, stage_id_5, stage_id_6, stage_id_7, stage_id_8,
        stage_id_9, stage_id_10, stage_id_11, stage_id_12, stage_id_13, stage_id_14, stage_id_15, stage_id_16,
        stage_id_17, stage_id_18, stage_id_19, stage_id_20, stage_id_21, stage_id_22, stage_id_23, stage_id_24,
        stage_id_25, stage_id_26, stage_id_27, stage_id_28, stage_id_29, stage_id_30, stage_id_31, stage_id_32,
        stage_id_33, stage_id_34, stage_id_35, stage_id_36, stage_id_37, stage_id_38, stage_id_39, stage_id_40,
        stage_id_41, stage_id_42, stage_id_43, stage_id_44, stage_id_45, stage_id_46, stage_id_47, stage_id_48,
        stage_id_49, stage_id_50, stage_id_51, stage_id_52, stage_id_53, stage_id_54, stage_id_55, stage_id_56,
        stage_id_57, stage_id_58, stage_id_59, stage_id_60, stage_id_61, stage_id_62, stage_id_63, stage_id_64,
        stage_id_65, stage_id_66, stage_id_67, stage_id_68, stage_id_69, stage_id_70, stage_id_71, stage_id_72,
        stage_id_73, stage_id_74, stage_id_75, stage_id_76, stage_id_77, stage_id_78, stage_id_79, stage_id_80,
        stage_id_81, stage_id_82, stage_id_83, stage_id_84, stage_id_85, stage_id_86, stage_id_87, stage_id_88,
        stage_id_89, stage_id_90, stage_id_91, stage_id_92, stage_id_93, stage_id_94, stage_id_95, stage_id_96,
        stage_id_97, stage_id_98, stage_id_99, stage_id_100, stage_id_101, stage_id_102, stage_id_103, stage_id_104,
        stage_id_105, stage_id_106, stage_id_107, stage_id_108, stage_id_109, stage_id_110, stage_id_111, stage_id_112,
        stage_id_113, stage_id_114, stage_id_115, stage_id_116, stage_id_117, stage_id_118, stage_id_119, stage_id_120,
        stage_id_121, stage_id_122, stage_id_123, stage_id_124, stage_id_125, stage_id_126, stage_id_127, stage_id_128,
        stage_id_129, stage_id_130, stage_id_131, stage_id_132, stage_id_133, stage_id_134, stage_id_135, stage_id_136,
        stage_id_137, stage_id_138, stage_id_139, stage_id_140, stage_id_141, stage_id_142, stage_id_143, stage_id_144,
        stage_id_145, stage_id_146, stage_id_147, stage_id_148, stage_id_149, stage_id_150, stage_id_151, stage_id_152,
        stage_id_153, stage_id_154, stage_id_155, stage_id_156, stage_id_157, stage_id_158, stage_id_159, stage_id_160,
        stage_id_161, stage_id_162, stage_id_163, stage_id_164, stage_id_165, stage_id_166, stage_id_167, stage_id_168,
        stage_id_169, stage_id_170, stage_id_171, stage_id_172, stage_id_173, stage_id_174, stage_id_175, stage_id_176,
        stage_id_177, stage_id_178, stage_id_179, stage_id_180, stage_id_181, stage_id_182, stage_id_183, stage_id_184,
        stage_id_185, stage_id_186, stage_id_187, stage_id_188, stage_id_189, stage_id_190, stage_id_191, stage_id_192,
        stage_id_193, stage_id_194, stage_id_195, stage_id_196, stage_id_197, stage_id_198, stage_id_199, stage_id_200;
    // This name ends in a digit as well, but it lacks the stage_id_ prefix and so stays out of the
    // stage list. A search for the prefix icon_ would find it, but not episode_icon, whose name
    // starts differently.
    std::string icon_2;

    // The stages must stay in rising order here, because gathering appends each match as it is
    // visited. If stage_id_10 stood before stage_id_2, it would also come first in the vector. To
    // add a stage column, declare the field and name it here too, after stage_id_200, so that the
    // earlier stages keep their indices.
    RECORD(episode_data, episode_id, episode_type, episode_name, episode_icon, episode_bg_id, expend_it_id,
           episode_clear_type, episode_clear_limit, support_pet, stage_id_1, stage_id_2, stage_id_3, stage_id_4,
           stage_id_5, stage_id_6, stage_id_7, stage_id_8, stage_id_9, stage_id_10, stage_id_11, stage_id_12,
           stage_id_13, stage_id_14, stage_id_15, stage_id_16, stage_id_17, stage_id_18, stage_id_19, stage_id_20,
           stage_id_21, stage_id_22, stage_id_23, stage_id_24, stage_id_25, stage_id_26, stage_id_27, stage_id_28,
           stage_id_29, stage_id_30, stage_id_31, stage_id_32, stage_id_33, stage_id_34, stage_id_35, stage_id_36,
           stage_id_37, stage_id_38, stage_id_39, stage_id_40, stage_id_41, stage_id_42, stage_id_43, stage_id_44,
           stage_id_45, stage_id_46, stage_id_47, stage_id_48, stage_id_49, stage_id_50, stage_id_51, stage_id_52,
           stage_id_53, stage_id_54, stage_id_55, stage_id_56, stage_id_57, stage_id_58, stage_id_59, stage_id_60,
           stage_id_61, stage_id_62, stage_id_63, stage_id_64, stage_id_65, stage_id_66, stage_id_67, stage_id_68,
           stage_id_69, stage_id_70, stage_id_71, stage_id_72, stage_id_73, stage_id_74, stage_id_75, stage_id_76,
           stage_id_77, stage_id_78, stage_id_79, stage_id_80, stage_id_81, stage_id_82, stage_id_83, stage_id_84,
           stage_id_85, stage_id_86, stage_id_87, stage_id_88, stage_id_89, stage_id_90, stage_id_91, stage_id_92,
           stage_id_93, stage_id_94, stage_id_95, stage_id_96, stage_id_97, stage_id_98, stage_id_99, stage_id_100,
           stage_id_101, stage_id_102, stage_id_103, stage_id_104, stage_id_105, stage_id_106, stage_id_107,
           stage_id_108, stage_id_109, stage_id_110, stage_id_111, stage_id_112, stage_id_113, stage_id_114,
           stage_id_115, stage_id_116, stage_id_117, stage_id_118, stage_id_119, stage_id_120, stage_id_121,
           stage_id_122, stage_id_123, stage_id_124, stage_id_125, stage_id_126, stage_id_127, stage_id_128,
           stage_id_129, stage_id_130, stage_id_131, stage_id_132, stage_id_133, stage_id_134, stage_id_135,
           stage_id_136, stage_id_137, stage_id_138, stage_id_139, stage_id_140, stage_id_141, stage_id_142,
           stage_id_143, stage_id_144, stage_id_145, stage_id_146, stage_id_147, stage_id_148, stage_id_149,
           stage_id_150, stage_id_151, stage_id_152, stage_id_153, stage_id_154, stage_id_155, stage_id_156,
           stage_id_157, stage_id_158, stage_id_159, stage_id_160, stage_id_161, stage_id_162, stage_id_163,
           stage_id_164, stage_id_165, stage_id_166, stage_id_167, stage_id_168, stage_id_169, stage_id_170,
           stage_id_171, stage_id_172, stage_id_173, stage_id_174, stage_id_175, stage_id_176, stage_id_177,
           stage_id_178, stage_id_179, stage_id_180, stage_id_181, stage_id_182, stage_id_183, stage_id_184,
           stage_id_185, stage_id_186, stage_id_187, stage_id_188, stage_id_189, stage_id_190, stage_id_191,
           stage_id_192, stage_id_193, stage_id_194, stage_id_195, stage_id_196, stage_id_197, stage_id_198,
           stage_id_199, stage_id_200, icon_2)
};

}  // namespace client
