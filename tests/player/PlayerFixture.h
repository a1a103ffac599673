#pragma once

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/app/Game.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "tests/support/HeadlessGame.h"
#include "tests/support/Wire.h"

// A signed-in player, who hears named events. All managers are there, and no request is left from before.
class PlayerFixture : public HeadlessGame {
protected:
    static constexpr uint64_t ownUid = 77;

    PlayerFixture() {
        engine::allowMissing("reason: ");  // the tests answer, not the server
        data->resetData();
        UserData::g_UserId = ownUid;
        data->setCurrentUid(ownUid);
        data->platform = PelkoProtocol::PLATFORM_SOREL;
        Game::getInstance()->makeManagers();
        unread().clear();
    }
    ~PlayerFixture() override { engine::Notifications::get().removeAll(ear); }

    // Another town is shown, until `visit(ownUid)`. What the server tells about it is up to the test.
    void visit(uint64_t uid) { data->setCurrentUid(uid); }

    // From now on `events` holds them in their order, with the number that they carry.
    void hear(std::initializer_list<std::string> names) {
        for (const std::string& name : names) {
            EventDispacher::getInstance()->addEvent(
                ear.get(),
                [this, name](engine::Object* payload) {
                    const auto* number = dynamic_cast<EventTypes::EventNormalData*>(payload);
                    events.push_back(number ? name + " " + std::to_string(number->value) : name);
                },
                name);
        }
    }

    DataManager* data = DataManager::getInstance();
    UserData* user = data->getUserData();
    std::vector<std::string> events;

private:
    engine::Ref<engine::Object> ear = new engine::Object;
};
