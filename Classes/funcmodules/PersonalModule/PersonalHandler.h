/*
 * Declares static functions for the requests about profiles and photos, in a struct that holds no
 * state.
 */
#pragma once

#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/PersonalModule/Photos.records.h"

// Sends the requests about players' profiles, and receives the answers.
struct PersonalHandler {
    static void SendFetchPerson(uint64_t uid);
    static void SendChangeGender(uint8_t gender);
    static void SendChangeName(std::string_view name);
    static void SendChangeMood(std::string_view mood);
    static void SendSelectName(bool useRoleName);
    static void SendChangeCity(int areaId);
    static void SendSetPersonVoiceInfo(std::string_view info);
    static void SendSetPersonFlag(PelkoProtocol::PERSON_FLAG flag, uint8_t value);

    // The parameters describe one piece of a photo: its bytes, their offset in the whole, and
    // whether the photo ends with it.
    static void SendUploadIcon(uint8_t index, bool isLast, size_t offset, std::span<const uint8_t> bytes);
    static void SendDeleteIcon(uint8_t index);
    static void SendSelectIcon(uint8_t index);
    static void SendDERROWRemindMsg(int8_t type);
};
