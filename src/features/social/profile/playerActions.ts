/*
 * Maps each button of the profile window to what a tap does and, where needed, to a test for its
 * visibility. The window passes in the shown player, or undefined for the player's own profile.
 * Small factories build the common cases: `opens` for windows and `toOther` for actions on someone
 * else.
 */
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

/** Action of a button. `other` is undefined in the player's own profile. */
interface Action {
  readonly run: (other: PlayerStruct | undefined) => unknown;
  /** Returns whether the button is visible. Without this function, it always is. */
  readonly isShown?: (other: PlayerStruct | undefined) => boolean;
}

const MONTH_CARD_TAB = 0;

/**
 * The type `N` ties `params` to the window's name, so parameters meant for another window don't
 * compile.
 */
const opens = <N extends WindowName>(name: N, params?: ParamsOf<N>): Action => ({
  run: () => UI.in.openUI<string>(name, params),
});

/**
 * Hides the button in the player's own profile and also makes `run` do nothing there, so the
 * wrapped function can rely on `other`.
 */
const toOther = (run: (other: PlayerStruct) => unknown): Action => ({
  run: other => other && run(other),
  isShown: other => !!other,
});

const pay: Action = { run: () => PlatformUtils.openPay() };

const reload: Action = {
  run: () => Login.reload(),
  // Without the setting `supportRefresh` the button is shown; an explicit false hides it.
  isShown: () => !App.isWxGameOrQQGame && !!(pageSetting('supportRefresh') ?? true),
};

const customerService: Action = {
  // A contact text takes priority over the platform's service page. If neither is available, a tap
  // does nothing.
  run() {
    const contact = pageSetting('contactGM');
    if (contact) Prompt.alert(contact);
    else if (pageSetting('platform') && pageHas('sdk_showService')) callPage('sdk_showService');
  },
  isShown: () => !!(pageSetting('supportGM') ?? pageSetting('$serverData')?.kf),
};

/** Actions of the buttons in the window about a player. The keys are the names of the buttons. */
export const ACTIONS = {
  privateMsgBtn: toOther(({ rid }) => {
    // The profile closes only if the chat panel reports that it opened.
    if (FriendCon.in?.openChatPanel(rid)) UI.in.closeUI('PlayerInfoWindowView');
  }),
  followBtn: toOther(({ rid = 0, name }) => {
    // Unfollowing goes by `rid`, but following goes by name.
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
} satisfies Record<string, Action>;

export type ActionName = keyof typeof ACTIONS;
