#pragma once

#include <string>

#include "engine/core/Events.h"
#include "engine/core/Geometry.h"

class LayerItem;
class MallLayerItemImage;

// What some named events carry.
namespace EventTypes {

// Two numbers. With "EVENT_PLANE_LEVEL_CHANGE" and "EVENT_SHIP_LEVEL_CHANGE": which one, and its new level.
class EventNormalData2 : public Payload<EventNormalData2> {
public:
    int first = 0, second = 0;
};

// With "UPDATEMONTHCARDLEFTDAYS". It is empty: `DataManager::GetMonthCartLeftDays` has the days.
class EventMonthCardLeftDaysData : public Payload<EventMonthCardLeftDaysData> {};

// With "recharge": what the payment service is to sell. The amount is a number as text.
class EventRechargeData : public Payload<EventRechargeData> {
public:
    std::string amount, productId, productName;
};

class EventLayoutOperationData : public Payload<EventLayoutOperationData> {
public:
    int status = 0;  // EnumOperationStatus
};

class EventSceneData : public Payload<EventSceneData> {
public:
    float scale = 0;
};

class EventClickSceneData : public Payload<EventClickSceneData> {
public:
    engine::Point point;  // in the mall scene layer's space
};

class EventMapItemData : public Payload<EventMapItemData> {
public:
    int itemType = 0;
    int operation = 0;  // in "changeMapItem" the PRODUCE_CMD that the server has answered; else 0
    LayerItem* item = nullptr;
};

class EventMallItemData : public Payload<EventMallItemData> {
public:
    int itemType = 0;
    MallLayerItemImage* item = nullptr;
};

}  // namespace EventTypes
