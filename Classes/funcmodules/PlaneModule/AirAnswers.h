#pragma once

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/PlaneModule/Tours.records.h"

// Hands the body of an airport's answer to the function that takes it:
//     void planeParked(const PlaneParkRsp& answer, const Asked& asked) { ... }
//     ... {AIR_PLANE_PARK, take<&AirResponseParam::stPlaneParkRsp, planeParked>},
template <auto arm, auto function>
void take(const PelkoProtocol::Air_Response& answer, const Asked& asked) {
    function(answer.stResponseParam.*arm, asked);
}
// The same for an answer about tours, whose body is found by the function's parameter.
template <auto function>
void takeTour(const PelkoProtocol::Air_Response& answer, const Asked& asked) {
    const auto hand = [&]<class Body>(void (*taker)(const Body&, const Asked&)) {
        taker(answer.stResponseParam.template arm<Body>(), asked);
    };
    hand(function);
}

// Whether the town that was on screen at the request still is. The scene isn't compared: it changes while the
// player enters a town.
inline bool isSameTown(const Asked& asked) {
    const Place shown = Place::shown();
    return asked.place().player == shown.player && asked.place().owner == shown.owner;
}
