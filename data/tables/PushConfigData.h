#pragma once

#include "data/Table.h"
#include "data/tables/Levels.records.h"

// The messages that players can push to friends, and the game's own reminders.
class PushConfigData {
public:
    using List = std::vector<const tagPush_Client*>;

    int Load();
    const tagPush_Client* GetConfigById(int id) const { return pushes_.find(id); }
    const tagPush_Client* GetConfigByType(int type) const;

    const List& GetCanPushData() const { return sendable_; }
    const List& GetPushMsgTypeData() const { return messages_; }
    std::span<const tagPush_Client> GetPushMsgAllTypeData() const { return pushes_.inFileOrder(); }

private:
    tables::Table<tagPush_Client> pushes_;
    List sendable_, messages_;
};
