import { Login } from '#boot/Login';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import type { PlayerStruct } from '#player/profiles/PlayerStruct';
import type { ParamsOf, WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';
import { FriendCon } from '../friends/FriendCon';
import { FateCon } from '../marriage/FateCon';

/** Returns the function that a tap on a button calls. Returns undefined or false if the button must be hidden. */
type Offer = (other: PlayerStruct | undefined) => (() => unknown) | false | undefined;

const MONTH_CARD_TAB = 0;

const opens =
  <N extends WindowName>(name: N, params?: ParamsOf<N>): Offer =>
  () =>
  () =>
    UI.in.openUI<string>(name, params);

const toOther =
  (action: (other: PlayerStruct) => unknown): Offer =>
  other =>
    other && (() => action(other));

const pay: Offer = () => () => PlatformUtils.openPay();

function reload() {
  const isOffered = !App.isWxGameOrQQGame && (pageSetting('supportRefresh') ?? true);
  return isOffered && (() => Login.reload());
}

function customerService() {
  if (!(pageSetting('supportGM') ?? pageSetting('$serverData')?.kf)) return undefined;
  return () => {
    const contact = pageSetting('contactGM');
    if (contact) Prompt.alert(contact);
    else if (pageSetting('platform') && pageHas('sdk_showService')) callPage('sdk_showService');
  };
}

/** Functions of the buttons in the window about a player. The keys are the names of the buttons. */
export const ACTIONS = {
  privateMsgBtn: toOther(({ rid }) => {
    if (FriendCon.in?.openChatPanel(rid)) UI.in.closeUI('PlayerInfoWindowView');
  }),
  followBtn: toOther(({ rid = 0, name }) => {
    const friends = FriendCon.in;
    if (friends?.isInFollow(rid)) friends.unfollow(rid);
    else friends?.following(name);
  }),
  blackListBtn: toOther(({ rid = 0, name }) => {
    const friends = FriendCon.in;
    if (friends?.isInBlock(rid)) friends.delBlockList(rid);
    else friends?.addBlockList(name);
  }),
  apprenticeBtn: toOther(({ rid = 0 }) => FateCon.in?.reqShouTu(rid)),
  changeSexBtn: opens('ChangeSexView'),
  changeNameBtn: opens('LordChangeNameWindow'),
  changeIconBtn: opens('LordChangeHeadWindow'),
  settingBtn: opens('PlayerSystemSetWindow'),
  refreshBtn: reload,
  gmBtn: customerService,
  vipBtn: pay,
  svipBtn: pay,
  monthCardBtn: opens('WelfarehallView', MONTH_CARD_TAB),
} satisfies Record<string, Offer>;

export type ActionName = keyof typeof ACTIONS;
