#include "network/request.h"

#include <algorithm>
#include <utility>

#include "host/scripthelp.h"
#include "lib/clock.h"
#include "logic/session.h"
#include "ui/window.h"

namespace {

std::list<Request> onTheWay;
const ClearedAtLogin cleared(Request::ForgetAll);

std::function<void(const Json&)> WhileLives(Ref owner, FollowUp next) {
  return [owner, run = std::move(next.run)](const Json& reply) {
    if (owner) run(reply);
  };
}

}  // namespace

Request& Request::Then(FollowUp next) { return then.push_back(std::move(next.run)), *this; }
Request& Request::Then(Ref owner, FollowUp next) { return Then(WhileLives(owner, std::move(next))); }
Request& Request::Else(FollowUp next) { return otherwise.push_back(std::move(next.run)), *this; }
Request& Request::Else(Ref owner, FollowUp next) { return Else(WhileLives(owner, std::move(next))); }

Request& Request::AnsweredBy(int action, int type) { return answers.push_back(Other(action, type)), *this; }
Request& Request::RefusedBy(int action, int type) { return refusals.push_back(Other(action, type)), *this; }
Request& Request::AnsweredIf(std::function<bool(const Json&)> isMeant) {
  return this->isMeant = std::move(isMeant), *this;
}

bool Request::Fits(const Json& reply, bool refused) const {
  const Numbers numbers{reply["MsgType"].As<int>(), reply["Action"].As<int>()};
  auto isOneOf = [&](const std::vector<Numbers>& all) {
    return std::ranges::find(all, numbers) != all.end();
  };
  if (isOneOf(refusals)) return true;
  // A refusal may have the numbers of the request, or those of the answer that there is not.
  if (refused) return numbers == Own() || isOneOf(answers);
  return (answers.empty() ? numbers == Own() : isOneOf(answers)) && (!isMeant || isMeant(reply));
}

Request& Request::Keep(Request request) {
  request.sentAt = Time.realTime;
  request.asker = ScriptHelp::LastCtrl;
  request.awaited = std::make_shared<const bool>(true);
  return onTheWay.emplace_back(std::move(request));
}

std::list<Request> Request::TakeAnswered(const Json& reply, bool refused) {
  std::list<Request> taken;
  auto oldest =
      std::ranges::find_if(onTheWay, [&](const Request& sent) { return sent.Fits(reply, refused); });
  if (oldest != onTheWay.end())
    taken.splice(taken.end(), onTheWay, oldest);
  else if (refused)
    taken.swap(onTheWay);  // rather a second request than a dead button
  for (Request& ended : taken) ended.awaited.reset();
  return taken;
}

void Request::Follow(const Json& reply, bool refused) {
  const Numbers numbers{reply["MsgType"].As<int>(), reply["Action"].As<int>()};
  refused |= std::ranges::find(refusals, numbers) != refusals.end();
  const ScriptHelp::OnBehalfOf event(asker);
  for (const auto& next : refused ? otherwise : then) next(reply);
}

void Request::GiveUp(double age) {
  std::list<Request> lost;
  while (!onTheWay.empty() && HasPassed(onTheWay.front().sentAt, age))
    lost.splice(lost.end(), onTheWay, onTheWay.begin());
  if (lost.empty()) return;
  for (Request& request : lost) request.awaited.reset();
  for (Request& request : lost) request.Follow({}, true);
  UpdatePlayerInfo();  // a window that waited may have left out what came meanwhile
}

void Request::ForgetAll() { onTheWay.clear(); }
