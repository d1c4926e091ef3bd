/*
 * Lets a team leader ask for players in a chat channel, or go on to the friend list. The window's
 * parameter selects a game mode, and the team, the waiting time and the sending all go through
 * that mode's object. `update` sets the power control and locks the controls for a player who
 * doesn't lead. A task then runs every second and puts the waiting time on the channel buttons,
 * always starting from the labels stored in `initUI`.
 */
import { Channel } from '#data/ChatConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ownRid } from '#scene/ownRid';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import { InviteType, inviteModeOf } from './inviteModes';
import type { WantedInviteWindowViewSkin } from './skins';

const MAX_ABILITY = 500_000_000;
/**
 * Stands in if there is no team, or if its power is 0 or unknown.
 */
const DEFAULT_POWER = 100_000;

/** Buttons that send an invitation to a chat channel. `guideName` and `action` are their names in guides. */
const CHANNELS = [
  { button: 'worldBtn', channel: Channel.WORLD, guideName: 'XS-YQHY-FSSJAN', action: 'onSendWorld' },
  { button: 'guildBtn', channel: Channel.GUILD, guideName: 'XS-YQHY-FSGHAN', action: 'onSendGuild' },
  { button: 'serverBtn', channel: Channel.ACTIVITY, guideName: 'XS-YQHY-FSKFAN', action: 'onSendServer' },
] as const;

export interface WantedInviteWindowView extends PartsOf<typeof WantedInviteWindowViewSkin> {}

/** Window that invites players to a team through the chat. Three game modes use it. */
export class WantedInviteWindowView extends DialogView<number> {
  // Unused in this project, but kept for extensions.
  static readonly TYPE_WANTED = InviteType.WANTED;
  static readonly TYPE_BLOODY = InviteType.BLOODY;
  static readonly TYPE_UNDERTOWN = InviteType.UNDERTOWN;
  static override skin = 'WantedInviteWindowViewSkin';
  #labels: readonly string[] = [];

  /**
   * `||` also turns 0 into the wanted mode, not just a missing parameter.
   */
  get #type(): number {
    return this.params || InviteType.WANTED;
  }
  get #mode() {
    return inviteModeOf(this.#type);
  }

  /**
   * Keeps the labels in the order of CHANNELS, before a countdown is added. `update` and `#tick`
   * look them up by that index.
   */
  protected override initUI(): void {
    this.#labels = CHANNELS.map(({ button }) => this[button].label);
  }

  protected override addUI(): void {
    super.addUI();
    this.stepView.minimum = 0;
    this.addCycle(1000, this.#tick);
    this.addL(this.inputTxt, 'change', this.#count);
    // The buttons of this window play no sound.
    for (const { button, channel } of CHANNELS) this.addL(this[button], 'tap', () => this.#send(channel));
    this.addL(this.inviteBtn, 'tap', this.#invite);
    this.addL(this.backBtn, 'tap', () => this.close());
  }

  /**
   * The guide callbacks run the same methods as the taps, so a guide step has the same effect as a
   * tap.
   */
  #nameForGuides(): void {
    this.regUI(this, 'XS-YQHY');
    this.regUI(this.inviteBtn, 'XS-YQHY-YQAN');
    this.regGuide('WantedInviteWindowView.onInvite', this.#invite);
    for (const { button, channel, guideName, action } of CHANNELS) {
      this.regUI(this[button], guideName);
      this.regGuide(`WantedInviteWindowView.${action}`, () => this.#send(channel));
    }
  }

  override update(): void {
    if (this.#type === InviteType.WANTED) this.#nameForGuides();
    const team = this.#mode.team();
    const power = team?.power || DEFAULT_POWER;
    const { stepView } = this;
    stepView.maximum = MAX_ABILITY;
    // One step is a tenth of the power: 100,000 gives 10,000. A power of 4 would round to 0, so
    // the step is at least 1.
    stepView.stepNum = Math.max(1, Math.round(power / 10));
    stepView.num = power;
    // Without a team this is false, which locks the controls as for an ordinary member.
    const leads = !!team?.leads;
    const { addBtn, minusBtn, addBtn_Ten, minusBtn_Ten } = stepView;
    const buttons = [
      this.worldBtn,
      this.guildBtn,
      this.serverBtn,
      addBtn,
      minusBtn,
      addBtn_Ten,
      minusBtn_Ten,
    ];
    for (const button of buttons) if (button) setBtnEnabled(button, leads);
    this.inputTxt.touchEnabled = this.inputTxt.touchChildren = leads;
    this.#count();
    // Removes the countdown for a previous team from the labels of the buttons.
    for (const [index, { button }] of CHANNELS.entries()) this[button].label = this.#labels[index];
    // Must come after the labels are reset and the buttons enabled, because it locks the channel
    // buttons again while a wait is running.
    this.#tick();
  }

  #count(): void {
    this.countTxt.text = Msg.getPHE('wanted_send_sign', this.inputTxt.text.trim().length);
  }

  #tick(): void {
    // Without this return, the end of the wait would enable buttons that `update` has locked for a
    // player who doesn't lead.
    if (!this.#mode.team()?.leads) return;
    const seconds = this.#mode.left();
    // Serves as label suffix and as lock: 12 seconds give a text and lock the buttons, 0 gives ''
    // and enables them.
    const wait = seconds > 0 ? Msg.getPHE('scramble_boss_remaining_time', seconds) : '';
    for (const [index, { button }] of CHANNELS.entries()) {
      this[button].label = this.#labels[index] + wait;
      setBtnEnabled(this[button], !wait);
    }
  }

  #send(channel: number): void {
    // The mode expects a whole number as power, so a fraction is cut off.
    this.#mode.call(channel, ownRid(), Math.floor(this.stepView.displayNum), this.inputTxt.text);
    this.close();
  }

  #invite(): void {
    // Hands on the game mode, so that the friend list can invite for the same kind of team.
    UI.in.openUI('WantedFriendListWindowView', this.#type);
    this.close();
  }
}

classes.register('WantedInviteWindowView', WantedInviteWindowView);
