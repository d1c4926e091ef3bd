/*
 * Draws the panel that accompanies a fight against an outside boss, together with the rows of its
 * player list. The panel keeps no copy of the fight: prices and cooldowns come from the chapter in
 * `OutSideCon`, and players and purchase times from the current room, so both are read again when
 * something is redrawn. A full `update` fills the panel, after which `command` redraws just the
 * section that an event concerns. Rows listen to their own events for targets, health and deaths,
 * so such a change doesn't rebuild the list. Purchases go through `pay` before the server is
 * asked, while attacks go through the player's own agent.
 */
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Dialog } from '#framework/prompts/Dialog';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { RoomAgent } from '#scene/agents/RoomAgent';
import { RRoomAgent } from '#scene/agents/RRoomAgent';
import { ownRid } from '#scene/ownRid';
import { pay } from '#ui/common/pay';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { bossRoom, OutSideCon } from './OutSideCon';
import { healthLabel } from './OutSideView';
import type { OutSideRoomItemSkin, OutSideRoomViewSkin } from './skins';

/**
 * These numbers are sent to the server as the kind of buff and are compared with the data of
 * `bossRoomChanged`. They must not be 0, because `#showBuffs` takes 0 as "redraw both".
 */
const INSPIRE = 1;
const HEAL = 2;
const OWN_COLOR = 0x18fef0;
const OTHER_COLOR = 0xffffff;

/** Returns the ID of the player whom an agent helps. Returns 0 if the agent helps nobody. */
const helpedBy = (agent: unknown): number => (agent instanceof RRoomAgent ? agent.aidTRid : 0);
/**
 * Looks the agent up on each call instead of caching it, as it can join or leave during the fight.
 * The result is undefined without a room or if the agent is no `RRoomAgent`, and callers must cope
 * with that.
 */
const ownAgent = (): RRoomAgent | undefined => {
  const agent: unknown = bossRoom()?.getAgentByRid(ownRid());
  return agent instanceof RRoomAgent ? agent : undefined;
};

/**
 * Merges the parts of the skin into the class type, so that `this.healBtn` and the like are typed
 * without field declarations.
 */
export interface OutSideRoomView extends PartsOf<typeof OutSideRoomViewSkin> {}

/**
 * Panel during the fight against an outside boss. It lists the players, the owner of the boss, and the buffs.
 */
export class OutSideRoomView extends View {
  static override skin = 'OutSideRoomViewSkin';
  /**
   * The three guild events have no branch of their own in `command`. They reach its last `else`,
   * which redraws the help button, so an event added here without a branch does the same.
   */
  override commands = [
    Events.agentAdded,
    Events.agentRemoved,
    Events.bossOwnerChanged,
    Events.bossRoomChanged,
    Events.battleOver,
    Events.guildLost,
    Events.guildFounded,
    Events.guildJoined,
  ];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  /**
   * Uses the chapter of the room, not the one selected on the map, so that prices and cooldowns
   * belong to the fight in progress.
   */
  get #chapter() {
    return OutSideCon.in?.items.get(bossRoom()?.chaId ?? 0);
  }

  protected override initUI(): void {
    this.inspireCost.costForm_1 = this.healCost.costForm_1 = Msg.getContent('common_progress_6');
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.inspireBtn, () => this.#buy(INSPIRE));
    this.onTap(this.healBtn, () => this.#buy(HEAL));
    this.onTap(this.helpBtn, this.#callForHelp);
  }

  override update(): void {
    const chapter = this.#chapter;
    if (!chapter) return;
    this.inspireCost.currencyId_1 = this.healCost.currencyId_1 = INGOT;
    this.inspireCost.costNum_1 = chapter.inspirePrice ?? 0;
    this.healCost.costNum_1 = chapter.addHpPrice ?? 0;
    this.#showPlayers();
    this.#showBuffs();
    this.#showHelp();
  }

  override command(...[code, data]: Heard<this>): void {
    // The data is the kind of buff that has changed. Without it, both buttons are redrawn.
    if (code === Events.bossRoomChanged) this.#showBuffs(data);
    else if (code === Events.battleOver) Dialog.withdraw(this);
    else if (code === Events.agentAdded || code === Events.agentRemoved || code === Events.bossOwnerChanged)
      this.#showPlayers();
    else this.#showHelp();
  }

  /**
   * The owner has a separate place above or beside the list and is therefore filtered out of it.
   * If `bossOwnerRid` is 0, or its agent isn't in the room, `owner` is undefined: the filter then
   * keeps the whole list, and the title for a boss without an owner appears.
   */
  #showPlayers(): void {
    const room = bossRoom();
    if (!room) return;
    const owner = room.bossOwnerRid ? room.getAgentByRid(room.bossOwnerRid) : undefined;
    this.playerList.collection = room.agentList.filter((agent: unknown) => agent !== owner);
    show(this.ownerTitle, !!owner);
    show(this.noOwnerTitle, !owner);
    show(this.ownerItem, !!owner);
    if (owner) this.ownerItem.data = owner as RRoomAgent;
  }

  // Buffs

  #termsOf(kind: number) {
    // Joins the fixed terms of the chapter with the changing state of the room. The share of the
    // inspire buff depends on the grade reached in this room, whereas healing is looked up with a
    // fixed 1. Any kind other than `INSPIRE` is treated as healing.
    const chapter = this.#chapter;
    const room = bossRoom();
    if (!chapter || !room) return undefined;
    return kind === INSPIRE
      ? {
          cd: chapter.inspireCd ?? 0,
          price: chapter.inspirePrice ?? 0,
          last: room.inspireTime,
          share: Data.getBuffProperty(chapter.inspireId, chapter.inspireProperty ?? '', 1, room.inspireGrade),
        }
      : {
          cd: chapter.addHpCd ?? 0,
          price: chapter.addHpPrice ?? 0,
          last: room.addHpTime,
          share: Data.getBuffProperty(chapter.addHpId, chapter.addHpProperty ?? '', 1, 1),
        };
  }

  #showBuffs(changed?: number): void {
    if (!changed || changed === INSPIRE) this.#showBuff(INSPIRE, this.inspireBtn);
    if (!changed || changed === HEAL) this.#showBuff(HEAL, this.healBtn);
  }

  #showBuff(kind: 1 | 2, button: typeof this.healBtn): void {
    const terms = this.#termsOf(kind);
    if (!terms) return;
    // The second argument is the moment when the cooldown ends. With a purchase at 100 and a
    // cooldown of 30, the button gets 30 and 130, the same end that `#buy` checks.
    button.upCD(terms.cd, terms.last + terms.cd);
    button.upPercent(Number(terms.share));
  }

  #buy(kind: 1 | 2): void {
    const terms = this.#termsOf(kind);
    if (!terms) return;
    // The terms were read at the tap, so the latest purchase counts. With a purchase at 100 and a
    // cooldown of 30, a tap at 129 is refused and one at 130 goes through.
    if (engineTime() < terms.last + terms.cd) {
      Prompt.msgId('fight_skill_cd_limit');
      return;
    }
    // The request sits in the callback, so it is left to `pay` to send it. The key contains the
    // kind, which gives the two purchases separate keys.
    pay(
      this,
      { currencyArr: { moneyType: INGOT, num: terms.price } },
      {
        key: `reqSBossBuff${kind}`,
        action: kind === INSPIRE ? 's_boss_ui_buy_inspire' : 's_boss_ui_buy_add_hp',
      },
      () => OutSideCon.in?.reqSBossBuff(kind),
    );
  }

  protected override removeUI(): void {
    Dialog.withdraw(this);
  }

  // Help from other players

  #showHelp(): void {
    // A player who is already helping somebody can't call for help. Without an own agent,
    // `helpedBy` returns 0, so the party alone decides.
    show(this.helpBtn, !!use('Party')?.hasParty() && !helpedBy(ownAgent()));
  }

  #callForHelp(): void {
    const room = bossRoom();
    if (room) OutSideCon.in?.reqHelpFromSBoss(room.chaId, room.bossId);
  }
}

export interface OutSideRoomItemView extends PartsOf<typeof OutSideRoomItemSkin> {}

/** Row of a player in the fight, with buttons that attack this player. */
export class OutSideRoomItemView extends ItemView<RoomAgent & { readonly targetRid: number }> {
  static override skin = 'OutSideRoomItemSkin';
  override commands = [Events.targetChanged, Events.fightHealthChanged, Events.heroDied];

  protected override initUI(): void {
    this.hpBar.labelFunction = healthLabel;
  }

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.attackBtn, this.defendBtn]) {
      // Both buttons share one handler, because they differ in looks and in the situation that
      // shows them, not in effect.
      this.onTap(button, this.#attack);
    }
  }

  get #isOwn(): boolean {
    return this.data?.rid === ownRid();
  }
  /**
   * Help counts in both directions: this row's player helps the own player, or the other way
   * round. If the own player helps player 9, the second test makes the row of player 9 allied.
   */
  get #isAllied(): boolean {
    const { data } = this;
    return helpedBy(data) === ownRid() || (data instanceof RRoomAgent && helpedBy(ownAgent()) === data.rid);
  }

  override update(): void {
    const { data } = this;
    if (!(data instanceof RoomAgent)) return;
    this.nameTxt.text = data.name;
    this.nameTxt.textColor = this.#isOwn ? OWN_COLOR : OTHER_COLOR;
    this.updateImage(this.headImg, headOf(data));
    show(this.partyMark, !this.#isOwn && !!use('Party')?.isInPartyByRid(data.rid));
    const helped = helpedBy(data);
    show(this.helpMark, !!helped);
    if (helped) {
      // The first mark means that the own player is involved, either as the helper in this row or
      // as the one being helped. The second marks help between other players.
      this.helpMark.source = this.#isOwn || helped === ownRid() ? 'outSide_mark_6' : 'outSide_mark_3';
    }
    this.#showHealth();
    this.#showFight();
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.data) return;
    // A change of target is redrawn without comparing IDs, because a new target of the own player
    // also changes the buttons in other players' rows. Health events concern one agent, so other
    // rows skip them.
    if (code === Events.targetChanged) this.#showFight();
    else if (!data || data.rid === this.data.rid) this.#showHealth();
  }

  #showHealth(): void {
    const { data } = this;
    // A maximum of 0 would make `healthLabel` divide by zero. With 1 and no health, the label
    // reads "0.0%".
    this.hpBar.maximum = data.getProps('maxHp') || 1;
    this.hpBar.value = data.getIsDead() ? 0 : data.getProps('hp');
  }

  /**
   * Shows at most one of the three controls. If the own player targets this one, the mark wins,
   * even when both target each other. If just this player attacks, the defend button appears, and
   * otherwise the attack button. The own row, allied rows and a missing own agent show none of
   * them.
   */
  #showFight(): void {
    const { data } = this;
    const own = ownAgent();
    const isOther = !this.#isOwn && !!own;
    const isFree = isOther && !this.#isAllied;
    const isTarget = isOther && own.targetRid === data.rid;
    const isAttacker = isOther && !isTarget && data.targetRid === own.rid;
    show(this.attackingMark, isFree && isTarget);
    show(this.defendBtn, isFree && isAttacker);
    show(this.attackBtn, isFree && !isTarget && !isAttacker);
  }

  #attack(): void {
    // Checks the relation again at the tap, because a change in who helps whom is not among the
    // events that redraw a row.
    if (!this.#isOwn && !this.#isAllied) ownAgent()?.attackAnother(this.data.rid);
  }
}

classes.register('OutSideRoomView', OutSideRoomView);
classes.register('OutSideRoomItemView', OutSideRoomItemView);
