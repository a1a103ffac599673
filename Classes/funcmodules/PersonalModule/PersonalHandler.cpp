/*
 * Connects PersonalMgr with the server: two tables pass each answer by its command to a method of
 * profiles(), and the methods below fill and send the requests. Sending changes nothing in the
 * stored profile; that happens when the answer arrives and PersonalMgr.cpp applies it.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/Photos.records.h"
#include "data/player/UserData.h"

using namespace PelkoProtocol;

namespace {

// Each lambda reads the member of stResponseParam that belongs to its command, so key and member
// must be changed together.
const Answers<Person_Response> answers{{
    {PERSON_FETCH, [](auto& answer) { profiles()->PersonFetch(answer.stResponseParam.stFetchPersonRsp); }},
    {PERSON_CHANGE_GENDER,
     [](auto& answer) { profiles()->ChangeGender(answer.stResponseParam.stChangePersonGenderRsp); }},
    {PERSON_CHANGE_NAME,
     [](auto& answer) { profiles()->ChangeName(answer.stResponseParam.stChangePersonNameRsp); }},
    {PERSON_CHANGE_MOOD,
     [](auto& answer) { profiles()->ChangeMood(answer.stResponseParam.stChangePersonMoodRsp); }},
    {PERSON_SELECT_NAME,
     [](auto& answer) { profiles()->SelectName(answer.stResponseParam.stChangePersonSelectNameRsp); }},
    {PERSON_CHANGE_AREA,
     [](auto& answer) { profiles()->ChangeCity(answer.stResponseParam.stChangePersonAreaRsp); }},
    {PERSON_CHANGE_VOICE,
     [](auto& answer) { profiles()->ChangePersonalMediaRsp(answer.stResponseParam.stChangeMediaRsp); }},
    {PERSON_SET_FLAG, [](auto& answer) { profiles()->PersonFlagRsp(answer.stResponseParam.stSetPersonFlagRsp); }},
}};

// The photo list is not edited in place. After an upload, a deletion or a choice the player's own
// profile is fetched again, and the PERSON_FETCH row brings it to the open windows.
const Answers<Image_Response> photoAnswers{{
    {IMAGE_UPLOAD, [](const Image_Response&) { profiles()->photosChanged(); }},
    {IMAGE_DELETE, [](const Image_Response&) { profiles()->SendFetchPerson(UserData::g_UserId); }},
    {IMAGE_SELECT, [](const Image_Response&) { profiles()->photosChanged(); }},
    {IMAGE_REMIND,
     [](auto& answer) { profiles()->showRemindDialog(answer.stResponseParam.stDerrowRemindMsg_Response.chType); }},
}};

}  // namespace

// --- Requests.

void PersonalMgr::SendFetchPerson(uint64_t uid) {
    // The uid may be the player's own or another's; PersonFetch() sorts the answers by the uid
    // they carry.
    askAndWait<Person_Request>(PERSON_FETCH,
                               [=](auto& request) { request.stRequestParam.stFetchPersonReq.ullUid = uid; });
}

void PersonalMgr::SendChangeGender(uint8_t gender) {
    askAndWait<Person_Request>(PERSON_CHANGE_GENDER, [=](auto& request) {
        request.stRequestParam.stChangePersonGenderReq.bGender = gender;
    });
}

void PersonalMgr::SendChangeName(std::string_view name) {
    // The capture copies the view and not its characters, so the caller's text must live until the
    // request is filled. The same holds for the mood and the voice.
    askAndWait<Person_Request>(PERSON_CHANGE_NAME, [=](auto& request) {
        put(request.stRequestParam.stChangePersonNameReq.szRoleName, name);
    });
}

void PersonalMgr::SendChangeMood(std::string_view mood) {
    askAndWait<Person_Request>(PERSON_CHANGE_MOOD, [=](auto& request) {
        put(request.stRequestParam.stChangePersonMoodReq.szMood, mood);
    });
}

void PersonalMgr::SendSelectName(bool useRoleName) {
    askAndWait<Person_Request>(PERSON_SELECT_NAME, [=](auto& request) {
        request.stRequestParam.stChangePersonSelectNameReq.bIsUseRoleName = useRoleName;
    });
}

void PersonalMgr::SendChangeCity(int areaId) {
    askAndWait<Person_Request>(PERSON_CHANGE_AREA, [=](auto& request) {
        request.stRequestParam.stChangePersonAreaReq.dwAreaID = static_cast<uint32_t>(areaId);
    });
}

void PersonalMgr::SendSetPersonVoiceInfo(std::string_view info) {
    // The only request here that goes through ask and not askAndWait. voiceUploaded() sends it
    // too, when the player may long be in another window.
    ask<Person_Request>(PERSON_CHANGE_VOICE,
                        [=](auto& request) { put(request.stRequestParam.stChangeMediaReq.szMediaFileID, info); });
}

void PersonalMgr::SendSetPersonFlag(int flag, uint8_t value) {
    askAndWait<Person_Request>(PERSON_SET_FLAG, [=](auto& request) {
        // Type and value travel as one byte each, so the flag must lie between 0 and 255.
        request.stRequestParam.stSetPersonFlagReq = {.bFlagType = static_cast<uint8_t>(flag), .bFlagValue = value};
    });
}

void PersonalMgr::SendDeleteIcon(int index) {
    askAndWait<Image_Request>(IMAGE_DELETE, [=](auto& request) {
        // The place is narrowed to one byte; -1 would go out as 255.
        request.stRequestParam.stImgDel_Request.bIndex = static_cast<uint8_t>(index);
    });
}

void PersonalMgr::SendSelectIcon(int index) {
    askAndWait<Image_Request>(IMAGE_SELECT, [=](auto& request) {
        request.stRequestParam.stImgSel_Request.bIndex = static_cast<uint8_t>(index);
    });
}
