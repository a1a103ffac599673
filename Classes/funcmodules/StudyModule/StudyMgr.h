#pragma once

#include <array>
#include <vector>

#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "engine/core/Object.h"

struct tagSciTech_Client;
class ResearchDialog;
class StudyDialog;
class TechnologyDialog;

struct ResearchSlot {
    int technologyId = 0;  // 0: free
    Countdown time;
};

// Research: three slots, and the technologies that can be put into them for coloured notes. The server keeps the
// slots and their time.
class StudyMgr : public engine::Object {
public:
    static StudyMgr* getInstance();
    StudyMgr();
    ~StudyMgr() override;
    bool init();

    void toggleDialog(bool show);            // the slots
    void toggleTechnologyDialog(bool show);  // what can be researched
    void toggleResearchDialog(bool show);    // one of them, before it begins
    void setData(const tagSciTech_Client& technology);

    const std::array<ResearchSlot, 3>& slots() const { return slots_; }
    bool isUnderResearch(int technologyId) const;
    void chooseSlot(int slot) { chosenSlot_ = slot; }

    void SendFetchMsg();
    // Begins research in the chosen slot. With `payFlag` 1 gold makes up for missing notes.
    void SendResearchMsg(int technologyId, int payFlag);
    // Called each second while the slots are shown. When the time of a slot is over, the list is fetched again.
    void askWhatIsOver();

    // --- Answers.
    void OnFetchResponse(const PelkoProtocol::SciTechSys& list);
    // A result of 0 means that the research has begun. The server sends the new slots by itself.
    void OnResearchResponse(int result, int technologyId);

private:
    void _sendFetchMsg(engine::Object*);

    std::array<ResearchSlot, 3> slots_;
    std::vector<int> underResearch_;  // also in slots that aren't shown
    int chosenSlot_ = 0;
    uint64_t player_ = 0;  // who opened the window last
    engine::Ref<StudyDialog> dialog_;
    engine::Ref<TechnologyDialog> technologies_;
    engine::Ref<ResearchDialog> research_;
};

inline StudyMgr* study() {
    return StudyMgr::getInstance();
}
