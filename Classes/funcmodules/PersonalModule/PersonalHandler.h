#pragma once

#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/Photos.records.h"
#include "net/MsgHander.h"

// What a player asks about profiles and changes in his own; its answers in.
class PersonalHandler : public GamePlay::MsgHander {
public:
    PersonalHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void SendFetchPerson(uint64_t uid);
    void SendChangeGender(uint8_t gender);
    void SendChangeName(std::string_view name);
    void SendChangeMood(std::string_view mood);
    void SendSelectName(bool useRoleName);
    void SendChangeCity(int areaId);
    void SendSetPersonVoiceInfo(std::string_view info);
    void SendSetPersonFlag(PelkoProtocol::PERSON_FLAG flag, uint8_t value);

    void SendUploadIcon(uint8_t index, bool isLast, size_t offset, std::span<const uint8_t> bytes);
    void SendDeleteIcon(uint8_t index);
    void SendSelectIcon(uint8_t index);
    void SendDERROWRemindMsg(int8_t type);
};
