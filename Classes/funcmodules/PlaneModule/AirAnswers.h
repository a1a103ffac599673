#pragma once

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"

// Hand the body of an airport's answer to the function that takes that kind:
//     void planeParked(const PlaneParkRsp& answer, const Asked& asked) { ... }
//     ... {AIR_PLANE_PARK, take<&AirResponseParam::stPlaneParkRsp, planeParked>},
template <auto arm, auto function>
void take(const PelkoProtocol::Air_Response& answer, const Asked& asked) {
    function(answer.stResponseParam.*arm, asked);
}
// Does this for an answer about tours, whose record is found by its type.
template <auto function>
void takeTour(const PelkoProtocol::Air_Response& answer, const Asked& asked) {
    const auto hand = [&]<class Body>(void (*taker)(const Body&, const Asked&)) {
        taker(answer.stResponseParam.template arm<Body>(), asked);
    };
    hand(function);
}

// Whether the town that was on screen then still is. The scene may have changed on the way in.
inline bool isSameTown(const Asked& asked) {
    const Place shown = Place::shown();
    return asked.place().player == shown.player && asked.place().owner == shown.owner;
}
