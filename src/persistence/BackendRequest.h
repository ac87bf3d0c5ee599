#pragma once
#include "engine/core/Component.h"
#include "engine/data/Json.h"

#include <functional>

// The one way to ask the backend for something and to hear the answer:
//
//     BackendRequest::Ask(*this, "DeleteVillage", name, [this](const Json&) { ShowVillages(); }, [this](auto) { SayWhy(); });
//
// The answer reaches who asked, if they are still there, and nobody else. Meanwhile the village takes no touches, and
// what takes longer than a moment says so. A button asks IsOut first, or a double tap asks twice. Who needs no answer
// raises Cloud::CloudScriptRequest instead; what must be given whatever happens is a deed (store/Deeds.h).
class BackendRequest
{
public:
    enum class Failure
    {
        Refused, // nothing was changed
        Unheard  // no answer for so long that the player goes on; what was granted comes by itself
    };
    // What the player reads if it takes longer than a moment.
    struct Notice
    {
        const char* id;
        const char* text; // key of title and message
    };
    static constexpr Notice paying{"iapBuy", "AP_Transaction"}, deleting{"deleting", "AP_ResetProfile"};

    // One of the two is called, once.
    static void Ask(Component& owner, const std::string& script, const Json& argument, std::function<void(const Json& reply)> done,
        std::function<void(Failure)> failed = {}, Notice notice = paying);
    // Why a village that was to be deleted may still be there. `refused` is the text for one that certainly is.
    static void TellNotDeleted(Failure failure, const std::string& refused);
    static bool IsOut(const Component& owner); // it waits for an answer
};
