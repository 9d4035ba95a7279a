/*
 * Sets the client's packet manager against a plain reader, with batches of a thousand equal
 * messages in three shapes. The Fill overloads give the contents, and Frames turns them into the
 * bytes that both sides work on. Described enciphers a batch and hands it over while the clock
 * stands, then times how the manager reads it and calls the listener. ByHand walks over the plain
 * bytes with a Record and calls a listener of its own. Both report their items, so the results
 * compare by message.
 */
#include <benchmark/benchmark.h>

#include <boost/json/parse.hpp>
#include <cstring>

#include "net/lpc_talk.h"
#include "net/mud_client_mgr.h"
#include "net/packet_frame.h"

/// Handing out messages that have arrived, against code written by hand for the same bytes.
namespace {

using namespace client;

constexpr int batch = 1000;

void Fill(DataPacket::CSignal& signal) {
    signal.signalId = 2;
}
// Sets five of the ten fields. The position, dir and medal keep the packet's own values but travel
// all the same.
void Fill(DataPacket::CCharShowPet& pet) {
    pet.oid = "OBJ-000000012345";
    pet.guid = "0123456789abcdef";
    pet.petId = "PT00042";
    pet.name = "小火龍";
    pet.masterId = "fedcba9876543210";
}
void Fill(DataPacket::CEggHatch& eggs) {
    eggs.data = {1, "IT00012", {3, 4, 5, 6}, "guid", 1234567890, {"a", "b", "c"}, 0, 0, 1};
}

template <class Packet>
Bytes Frames() {
    Packet packet;
    Fill(packet);
    Bytes record, frames;
    PacketFields::PutAll(packet, record);
    // Composed once and then repeated, so the messages of a batch are equal byte for byte.
    const Bytes frame = PacketFrame::Compose(packet.Id(), record);
    for (int i = 0; i < batch; ++i) frames.insert(frames.end(), frame.begin(), frame.end());
    return frames;
}

template <class Packet, auto member>
void Described(benchmark::State& state) {
    MudClientMgr manager;
    manager.ResetFirstReceive(GAME_SERVER_ID, {});
    MudCryptogramTool cipher({});
    // Works in place, which is why the message comes in as a copy: the plain frames are needed
    // again in the next round.
    const auto arrive = [&](Bytes message) {
        cipher.DoEncryptData(message);
        manager.ResolvePacket(GAME_SERVER_ID, message);
    };
    // Has to arrive before any batch, since the manager was just reset to wait for a first
    // message. It goes through the same cipher object as the batches that follow.
    arrive(LPCTalkTool::ComposePacketVersionTag());
    int heard = 0;
    (manager.*member).handler.Add([&](const auto& packet) { heard += packet.Id(); });
    const Bytes frames = Frames<Packet>();
    for (auto _ : state) {
        state.PauseTiming();
        arrive(frames);
        state.ResumeTiming();
        // The division drops a remainder, so the batch must be a multiple of the limit, or
        // messages would stay behind and pile up from round to round. With a limit of 10 it would
        // take 100 reads.
        for (int i = 0; i < batch / MudClientMgrBase::MAX_HANDLE_COUNT_PRE_UPDATE; ++i)
            manager.ReadNetProtocol(GAME_SERVER_ID);
    }
    benchmark::DoNotOptimize(heard);
    state.SetItemsProcessed(state.iterations() * batch);
}

/// The bytes of one record. Whoever writes it by hand must check them, too.
struct Record {
    const uint8_t* Take(int size) {
        // Checked before the position moves, so a failed call takes nothing. The position before
        // the step is what the caller gets.
        if (end - at < size) throw std::out_of_range("too short");
        return std::exchange(at, at + size);
    }
    int Byte() { return *Take(1); }
    int Short() {
        const uint8_t* bytes = Take(2);
        // The high byte comes first, and the cast brings back the sign: FF FE is 65534 and becomes
        // -2.
        return int16_t(bytes[0] << 8 | bytes[1]);
    }
    int Long() {
        const uint8_t* bytes = Take(4);
        // The first byte is made unsigned before its shift, because 128 or more shifted by 24
        // doesn't fit into an int.
        return int32_t(uint32_t{bytes[0]} << 24 | bytes[1] << 16 | bytes[2] << 8 | bytes[3]);
    }
    std::string_view Text() {
        // The search stops at the record's end, so a text without a zero can't run into the next
        // message. Four bytes, abc and the zero, are taken and three are returned. The view points
        // into the packet's bytes and is good only as long as they are.
        const void* zero = std::memchr(at, 0, end - at);
        if (!zero) throw std::out_of_range("a text has no end");
        const auto size = static_cast<const uint8_t*>(zero) - at;
        return {reinterpret_cast<const char*>(Take(size + 1)), static_cast<size_t>(size)};
    }

    const uint8_t *at, *end;
};

void Read(DataPacket::CSignal& signal, Record record) {
    signal.signalId = record.Long();
}
// The calls follow the order of the fields in the bytes. Nothing in the record marks a field, so
// two swapped lines would go unnoticed.
void Read(DataPacket::CCharShowPet& pet, Record record) {
    pet.oid = record.Text();
    pet.guid = record.Text();
    pet.petId = record.Text();
    pet.name = record.Text();
    pet.masterId = record.Text();
    pet.x = record.Short();
    pet.y = record.Short();
    pet.z = record.Short();
    pet.dir = record.Byte();
    pet.medal = record.Byte();
}
void Read(DataPacket::CEggHatch& eggs, Record record) {
    eggs.cmd = record.Byte();
    eggs.data = boost::json::parse(record.Text()).as_array();
}

template <class Packet>
void ByHand(benchmark::State& state) {
    const Bytes frames = Frames<Packet>();
    Packet packet;
    int heard = 0;
    // Kept in a std::function so that this side, too, pays for an indirect call.
    std::function<void(const Packet&)> listener = [&](const auto& read) { heard += read.Id(); };
    for (auto _ : state) {
        // There is nothing to prepare, but Described stops and starts the clock in each round, and
        // this puts the same cost here.
        state.PauseTiming();
        state.ResumeTiming();
        for (const uint8_t *at = frames.data(), *end = at + frames.size(); at < end;) {
            Record record{at, end};
            // The length counts from the frame's start and includes its own two bytes. It moves
            // the loop on to the next frame and narrows the record to this one. A length of 10
            // leaves 4 bytes after the three short numbers, enough for the one number of a signal.
            record.end = at += record.Short();
            record.Short();
            // The template has already fixed the type, so the number only decides whether to read
            // at all. Any other message is passed over, as the loop already stands behind it.
            switch (record.Short()) {
                case 12:
                case 26:
                case 58:
                    Read(packet, record);
                    listener(packet);
            }
        }
    }
    benchmark::DoNotOptimize(heard);
    state.SetItemsProcessed(state.iterations() * batch);
}

BENCHMARK(Described<DataPacket::CSignal, &MudClientMgr::CSignal>)->Name("a number, described");
BENCHMARK(ByHand<DataPacket::CSignal>)->Name("a number, by hand");
BENCHMARK(Described<DataPacket::CCharShowPet, &MudClientMgr::CCharShowPet>)->Name("ten fields, described");
BENCHMARK(ByHand<DataPacket::CCharShowPet>)->Name("ten fields, by hand");
BENCHMARK(Described<DataPacket::CEggHatch, &MudClientMgr::CEggHatch>)->Name("a list, described");
BENCHMARK(ByHand<DataPacket::CEggHatch>)->Name("a list, by hand");

}  // namespace
