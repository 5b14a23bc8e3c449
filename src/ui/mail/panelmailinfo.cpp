#include "ui/mail/panelmailinfo.h"

#include "data/gamemessage.h"
#include "logic/mailbox.h"
#include "network/msgmail.h"
#include "network/wait.h"
#include "ui/itemcard.h"

namespace {

enum Control { Title, Content, Sender, Cards, Gifts, NoGifts, Replay, BtnTake };

}  // namespace

void CPanelMailInfo::Open(Id mail) {
  g_MailBox.current = mail;
  UIUtility::ShowPanel("MailInfoPanel");
}

void CPanelMailInfo::Draw() {
  const MailRecord* mail = g_MailBox.GetMail(g_MailBox.current);
  if (!mail) return UIUtility::HidePanel("MailInfoPanel");
  m_wnd[Title]->text = mail->title;
  m_wnd[Content]->text = mail->content;
  m_wnd[Sender]->text = mail->sendname;
  const bool hasFight = mail->PlayBack == 1;
  m_wnd[Gifts]->active = !mail->items.empty() && !hasFight;
  m_wnd[NoGifts]->active = mail->items.empty();
  m_wnd[BtnTake]->text = GameMessage(mail->items.empty() ? "MailDelete" : "MailTake");
  m_wnd[Replay]->active = hasFight;
  Items gifts;
  for (auto [item, count] : mail->items) gifts.push_back({item, count});
  ItemCard::ShowItems(m_wnd[Cards], gifts);
}

void CPanelMailInfo::OnClose() { g_MailBox.current = 0; }

void CPanelMailInfo::OnClickMail() {
  ONCE();
  const MailRecord* mail = g_MailBox.GetMail(g_MailBox.current);
  if (!mail) return;
  if (!CMailBox::IsMailLegal(CMailBox::GetReward({*mail}))) return Tell("TeamEquipBagFull");
  g_MsgMail.CreateGetPrize(mail->id);
}

void CPanelMailInfo::OnClickReplay() {
  ONCE();
  if (g_MailBox.current) g_MsgMail.RequestFightReplay(g_MailBox.current);
}
