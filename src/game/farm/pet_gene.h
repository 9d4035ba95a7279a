#pragma once

#include <array>
#include <boost/json/array.hpp>
#include <map>
#include <string>

#include "meta/inventory/item.h"

namespace client {

class Pet;

/// What a young could be like.
struct GenePreviewData {
    std::string PetGuid;
    std::array<int, 6> PetStats{};
};

/// The egg of a pair.
struct PetGeneGetEggData {
    std::string EggItemID;
    ItemData item;
    std::string PetID;  ///< the kind inside
    int Generation = 0;
    std::array<int, 6> Stats{};
};

/// The farm's four places for pairs of pets, as the server keeps them.
class PetGene {
 public:
    static constexpr int slotCount = 4;
    enum SlotState { NotOffered = -1, Locked = 0, Open = 1 };

    struct PetGeneMateData {
        int bottlesIndex = 0;  ///< from 1
        std::string guid01, guid02;
        int64_t matingWaitTime = 0;  ///< seconds, at clientTime
        int resonanceType = 0;
        int clientTime = 0;

        /// Below 1 when the egg is ready.
        int GetRemainingTime() const;
        bool IsInHarmony() const { return resonanceType == 1; }
    };

    void CPetGene(int cmd, const boost::json::array& data);
    /// Null for a place without a pair.
    const PetGeneMateData* PairAt(int place) const;
    /// How many seconds a pair takes; half as long again for perfect harmony.
    static int MatingTime(const Pet& left, const Pet& right, bool isPerfectHarmony);

    std::map<int, PetGeneMateData> fullMateingInfo;  ///< by place, from 0
    std::array<int, slotCount> unlock{};             ///< SlotState
    int unLockCount = 0;

 private:
    /// Which place it is about.
    int SetMateData(const boost::json::array& record);
    void LockInfo(const boost::json::array& data);
};

}  // namespace client
