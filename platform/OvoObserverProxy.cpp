/*
 * Takes the SDK's calls, turns their transport types into the game's own and passes them to the
 * observer. It runs on the calling thread and keeps nothing but the observer's pointer; moving the
 * work to the main thread is left to the observer. An observer that doesn't override a method gets
 * the empty one of OvoBaseObserver.
 */
#include "platform/OvoPlatform.h"

void OvoObserverProxy::OnLoginNotify(const ConvertLoginRet& result) const {
    // The record is a local that dies when this call returns. An observer that posts its work must
    // copy it, and changes it makes don't reach the SDK's result.
    sLoginRet record = result.ToLoginRet();
    observer_->OnLoginNotify(record);
}

void OvoObserverProxy::OnShareNotify(const ConvertShareRet& result) const {
    ShareRet_ record = result.ToShareRet();
    observer_->OnShareNotify(record);
}

void OvoObserverProxy::OnWakeupNotify(const ConvertWakeupRet& result) const {
    wakeupRet_ record = result.ToWakeupRet();
    observer_->OnWakeupNotify(record);
}

void OvoObserverProxy::OnCheckNeedUpdateInfo(long newApkSize, const KondelString& newFeature, long patchSize,
                                             int status, const KondelString& updateDownloadUrl,
                                             int updateMethod) const {
    // text() gives the strings in the form that the observer takes by value.
    observer_->OnCheckNeedUpdateInfo(newApkSize, newFeature.text(), patchSize, status, updateDownloadUrl.text(),
                                     updateMethod);
}

void OvoObserverProxy::OnDownloadAppProgressChanged(long received, long total) const {
    observer_->OnDownloadAppProgressChanged(received, total);
}

void OvoObserverProxy::OnDownloadAppStateChanged(int state, int errorCode, const KondelString& errorMsg) const {
    observer_->OnDownloadAppStateChanged(state, errorCode, errorMsg.text());
}

void OvoObserverProxy::OnDownloadGormProgressChanged(const KondelString& url, long received, long total) const {
    observer_->OnDownloadGormProgressChanged(url.text(), received, total);
}

void OvoObserverProxy::OnDownloadGormStateChanged(const KondelString& url, int state, int errorCode,
                                                  const KondelString& errorMsg) const {
    observer_->OnDownloadGormStateChanged(url.text(), state, errorCode, errorMsg.text());
}
