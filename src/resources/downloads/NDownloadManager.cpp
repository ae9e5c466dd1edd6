/*
 * Downloads files through a pool of agents, each of which writes one request into a part file and
 * moves it to its place when it is whole. AddDownload just queues a task; Update hands it to a
 * free agent, polls the running requests and then refreshes the speed. Callers follow a download
 * by comparing its serial id in the four listener lists. A listener may remove the very task it is
 * told about, so agents hold on to the task or touch nothing more after telling.
 */
#include "resources/downloads/NDownloadManager.h"

#include <utility>

#include "engine/assets/Files.h"
#include "engine/device/Clock.h"
#include "engine/web/WebRequest.h"

// The clock starts here and not in the agent's Start, so ElapseSeconds includes the time spent
// waiting in the queue.
NDownloadTask::NDownloadTask(std::string path, std::string uri, int priority)
    : ITask(priority), DownloadPath(std::move(path)), DownloadUri(std::move(uri)), startTime(Clock::UpTimeMs()) {}

float NDownloadTask::ElapseSeconds() const { return static_cast<float>(Clock::UpTimeMs() - startTime) / 1000; }

// The agent ------------------------------------------------------------------------------------------------------

class NDownloadManager::NDownloadAgent : public ITaskAgent<NDownloadTask> {
public:
    explicit NDownloadAgent(NDownloadManager& manager) : manager(manager) {}

    void Start() override {
        Task->Status = NTaskStatus::Doing;
        part = Task->DownloadPath + ".download";
        files::MakeFolder(part.substr(0, part.rfind('/')));
        // What an earlier try left sets the offset. The request is made before DownloadStart is
        // told, so listeners already see the right CurrentLength.
        Ask(files::Size(part));
        manager.DownloadStart(*Task);
    }

    void Update(float realElapseSeconds) override {
        const long long length = start + request->ReceivedBytes();
        const bool hasGrown = length != Task->CurrentLength;
        // Must come before CurrentLength is overwritten. With 1000 bytes from before, 500 received
        // and a CurrentLength of 1200, 300 are recorded.
        manager.counter.RecordDownloadedLength(length - Task->CurrentLength);
        Task->CurrentLength = length;
        Task->DownloadProgress = request->Progress();
        // Looked at before the timeout, so a request that has ended is judged by its result,
        // however long the last wait was.
        if (request->IsDone()) return Finish();
        waitTime = hasGrown ? 0 : waitTime + realElapseSeconds;
        if (waitTime >= manager.Timeout)
            End("Timeout");
        else if (hasGrown)
            manager.DownloadUpdate(*Task);
    }

    void Reset() override {
        // End calls this, and the pool calls it again when it frees the agent; the second call
        // finds no request.
        if (request) request->Dispose();
        request = nullptr;
    }

private:
    void Ask(long long from) {
        // Both start at the offset, so that bytes from earlier tries don't count towards the
        // speed.
        start = Task->CurrentLength = from;
        waitTime = 0;
        request = WebRequest::Get(Task->DownloadUri);
        request->SaveTo(part, from);
        request->Send();
    }

    void Finish() {
        constexpr int noSuchRange = 416;  // what is left here belongs to another file
        // The same task begins again from zero, and no failure is told. Asking for start > 0
        // prevents an endless loop: a second 416, now from zero, ends as an error.
        if (request->Code() == noSuchRange && start > 0) return files::Remove(part), Ask(0);
        if (request->HasFileError()) files::Remove(part);  // others need the room
        // Here the part file stays, unless there was a file error, and the next try goes on from
        // it.
        if (!request->IsGood()) return End(request->Error());
        End(files::Move(part, Task->DownloadPath) ? "" : Task->DownloadPath + " cannot be replaced");
    }

    void End(std::string error) {  // which may be that of the request
        const auto task = Task;    // listeners may remove it
        // This may destroy the request, which is why the error is passed as a copy.
        Reset();
        task->Status = error.empty() ? NTaskStatus::Done : NTaskStatus::Error;
        if (error.empty())
            manager.DownloadSuccess(*task);
        else
            manager.DownloadFailure(*task, error);
        // Set after the listeners have run, and through the local pointer, as a removal empties
        // the agent's Task. The pool frees the agent at its next Update.
        task->Done = true;
    }

    NDownloadManager& manager;
    std::shared_ptr<WebRequest> request;
    std::string part;     // the file while it is not whole
    long long start = 0;  // bytes that it had before
    float waitTime = 0;   // seconds since the last byte came
};

// The manager ----------------------------------------------------------------------------------------------------

NDownloadManager::NDownloadManager() {
    constexpr int agents = 3;
    for (int i = 0; i < agents; ++i) tasks.AddAgent(std::make_shared<NDownloadAgent>(*this));
    const auto log = [](const char* what) {
        return [what](const NDownloadTask& task) {
            LogInfo(
                "Download {0}, download serial id '{1}', download path '{2}', download uri '{3}',currentLength "
                "'{4}' progress '{5}'.",
                what, task.SerialId, task.DownloadPath, task.DownloadUri, task.CurrentLength, task.DownloadProgress);
        };
    };
    DownloadStart.Add(log("Start"));
    DownloadUpdate.Add(log("update"));
    DownloadSuccess.Add(log("sucess"));
    // What is tried again and again, as long as a server doesn't have it yet, is told once.
    DownloadFailure.Add([told = std::string()](const NDownloadTask& task, const std::string& error) mutable {
        // The same address and error twice in a row give a warning, then an info; another failure
        // in between makes it a warning again.
        const bool isKnown = std::exchange(told, task.DownloadUri + error) == task.DownloadUri + error;
        Log::Write(isKnown ? LogKind::Info : LogKind::Warning,
                   Format("Download failure, download serial id '{0}', download path '{1}', download uri '{2}', error "
                          "message '{3}'.",
                          task.SerialId, task.DownloadPath, task.DownloadUri, error));
    });
}

int NDownloadManager::AddDownload(const std::string& downloadPath, const std::string& downloadUri, int priority) {
    if (downloadPath.empty()) throw std::invalid_argument("Download path is invalid.");
    if (downloadUri.empty()) throw std::invalid_argument("Download uri is invalid.");
    const auto task = std::make_shared<NDownloadTask>(downloadPath, downloadUri, priority);
    tasks.AddTask(task);
    return task->SerialId;
}

void NDownloadManager::Update(float realElapseSeconds) {
    tasks.Update(realElapseSeconds);
    counter.Update(realElapseSeconds);
}

// The speed ------------------------------------------------------------------------------------------------------

void NDownloadCounter::RecordDownloadedLength(long long length) {
    if (length > 0) nodes.push_back({length, 0});
}

void NDownloadCounter::Update(float realElapseSeconds) {
    if (nodes.empty()) return;
    // Until 30 seconds have passed the average covers the time so far: 3,000,000 bytes in 10
    // seconds give 300,000 per second.
    accumulator = std::min(accumulator + realElapseSeconds, recordInterval);
    timeLeft -= realElapseSeconds;
    long long sum = 0;
    for (auto& node : nodes) {
        node.age += realElapseSeconds;
        sum += node.length;
    }
    // The oldest are in front, so the loop can stop at the first one that is young enough.
    for (; !nodes.empty() && nodes.front().age >= recordInterval; nodes.pop_front()) sum -= nodes.front().length;
    if (nodes.empty()) {
        *this = {};
    } else if (timeLeft <= 0) {
        // timeLeft begins at 0, so the first bytes give a speed at once; after that it is worked
        // out about once a second.
        currentSpeed = accumulator > 0 ? static_cast<float>(sum) / accumulator : 0;
        timeLeft += updateInterval;
    }
}
