/*
 * Maps each profile button to an offer, a function that checks whether the action is possible now
 * and returns the function to run on a tap. A falsy result means that the button is left out, so
 * visibility and action come from a single call. Components are looked up by name with `use`, so
 * one that isn't available withdraws its buttons.
 */
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { callPage, pageHas, pageSetting } from '#platform/core/bridge';
import { type KnownClass, use } from '#platform/core/classes';
import type { PlayerStruct } from '#player/profiles/PlayerStruct';
import type { WindowName } from '#ui/registration/views';
import { UI } from '#ui/UI';

/** What a button does now. Nothing where that can't be done: the button is then left out. */
type Offer = (other: PlayerStruct | undefined) => (() => unknown) | false | undefined;

const MONTH_CARD_TAB = 0;

/**
 * Offers the window only if `getClassVO` finds an entry for its name. The window opens when the
 * returned function is called.
 */
const opens =
  (name: WindowName, params?: unknown): Offer =>
  () =>
    UI.getClassVO(name) && (() => UI.in.openUI(name, params));

/** What is done to another player, by the component of that name. */
const through =
  (name: KnownClass, deed: (component: any, other: PlayerStruct) => unknown): Offer =>
  other => {
    // Looked up when the offer is made, and the returned function keeps this component. In the
    // player's own profile `other` is undefined, so nothing is offered.
    const component = use(name);
    return other && component && (() => deed(component, other));
  };

const pay: Offer = () => use('PlatformUtils') && (() => use('PlatformUtils')?.openPay());

function reload() {
  const isOffered = !App.isWxGameOrQQGame && (pageSetting('supportRefresh') ?? true);
  return isOffered && (() => use('Login')?.reload());
}

function customerService() {
  // `??` moves on to `kf` only if `supportGM` is null or undefined, so a `supportGM` of false
  // withdraws the button whatever `kf` says.
  if (!(pageSetting('supportGM') ?? pageSetting('$serverData')?.kf)) return undefined;
  return () => {
    const contact = pageSetting('contactGM');
    if (contact) Prompt.alert(contact);
    else if (pageSetting('platform') && pageHas('sdk_showService')) callPage('sdk_showService');
  };
}

/** The buttons of a player's window. */
export const DEEDS = {
  privateMsgBtn: through('FriendCon', (friends, { rid }) => {
    if (friends.openChatPanel(rid)) UI.in.closeUI('PlayerInfoWindowView');
  }),
  followBtn: through('FriendCon', (friends, { rid, name }) =>
    friends.isInFollow(rid) ? friends.unfollow(rid) : friends.following(name),
  ),
  blackListBtn: through('FriendCon', (friends, { rid, name }) =>
    friends.isInBlock(rid) ? friends.delBlockList(rid) : friends.addBlockList(name),
  ),
  apprenticeBtn: through('FateCon', (fate, { rid }) => fate.reqShouTu(rid)),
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

export type DeedName = keyof typeof DEEDS;
