#include "Classes/funcmodules/PersonalModule/PersonalHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

using namespace PelkoProtocol;

namespace {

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

const Answers<Image_Response> photoAnswers{{
    {IMAGE_UPLOAD, [](const Image_Response&) { profiles()->photosChanged(); }},
    {IMAGE_DELETE, [](const Image_Response&) { profiles()->photosChanged(); }},
    {IMAGE_SELECT, [](const Image_Response&) { profiles()->photosChanged(); }},
    {IMAGE_REMIND,
     [](auto& answer) { profiles()->showRemindDialog(answer.stResponseParam.stDerrowRemindMsg_Response.chType); }},
}};

}  // namespace

// --- The profile.

void PersonalHandler::SendFetchPerson(uint64_t uid) {
    askAndWait<Person_Request>(PERSON_FETCH,
                               [=](auto& request) { request.stRequestParam.stFetchPersonReq.ullUid = uid; });
}

void PersonalHandler::SendChangeGender(uint8_t gender) {
    askAndWait<Person_Request>(PERSON_CHANGE_GENDER, [=](auto& request) {
        request.stRequestParam.stChangePersonGenderReq.bGender = gender;
    });
}

void PersonalHandler::SendChangeName(std::string_view name) {
    askAndWait<Person_Request>(PERSON_CHANGE_NAME, [=](auto& request) {
        put(request.stRequestParam.stChangePersonNameReq.szRoleName, name);
    });
}

void PersonalHandler::SendChangeMood(std::string_view mood) {
    askAndWait<Person_Request>(PERSON_CHANGE_MOOD, [=](auto& request) {
        put(request.stRequestParam.stChangePersonMoodReq.szMood, mood);
    });
}

void PersonalHandler::SendSelectName(bool useRoleName) {
    askAndWait<Person_Request>(PERSON_SELECT_NAME, [=](auto& request) {
        request.stRequestParam.stChangePersonSelectNameReq.bIsUseRoleName = useRoleName;
    });
}

void PersonalHandler::SendChangeCity(int areaId) {
    askAndWait<Person_Request>(PERSON_CHANGE_AREA, [=](auto& request) {
        request.stRequestParam.stChangePersonAreaReq.dwAreaID = static_cast<uint32_t>(areaId);
    });
}

void PersonalHandler::SendSetPersonVoiceInfo(std::string_view info) {
    ask<Person_Request>(PERSON_CHANGE_VOICE,
                        [=](auto& request) { put(request.stRequestParam.stChangeMediaReq.szMediaFileID, info); });
}

void PersonalHandler::SendSetPersonFlag(PERSON_FLAG flag, uint8_t value) {
    askAndWait<Person_Request>(PERSON_SET_FLAG, [=](auto& request) {
        request.stRequestParam.stSetPersonFlagReq = {.bFlagType = static_cast<uint8_t>(flag), .bFlagValue = value};
    });
}

// --- Photos.

void PersonalHandler::SendUploadIcon(uint8_t index, bool isLast, size_t offset, std::span<const uint8_t> bytes) {
    askAndWait<Image_Request>(IMAGE_UPLOAD, [=](auto& request) {
        auto& piece = request.stRequestParam.stImgUpload_Request;
        piece.bIndex = index;
        piece.bEndFlag = isLast;
        piece.wImgIndex = static_cast<uint16_t>(offset);
        piece.wImgPkgSize = static_cast<uint16_t>(std::min(bytes.size(), std::size(piece.szImgData)));
        std::copy_n(bytes.begin(), piece.wImgPkgSize, piece.szImgData);
    });
}

void PersonalHandler::SendDeleteIcon(uint8_t index) {
    askAndWait<Image_Request>(IMAGE_DELETE,
                              [=](auto& request) { request.stRequestParam.stImgDel_Request.bIndex = index; });
}

void PersonalHandler::SendSelectIcon(uint8_t index) {
    askAndWait<Image_Request>(IMAGE_SELECT,
                              [=](auto& request) { request.stRequestParam.stImgSel_Request.bIndex = index; });
}

void PersonalHandler::SendDERROWRemindMsg(int8_t type) {
    ask<Image_Request>(IMAGE_REMIND, [=](auto& request) {
        request.stRequestParam.stDerrowRemindMsg_Request.chType = static_cast<uint8_t>(type);
    });
}
