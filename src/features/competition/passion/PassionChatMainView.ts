/*
 * Keeps the panel of passion chat in step with the scene and the player. `update` draws everything
 * once, then `command` redraws only the part that an event concerns. One list serves both tabs, so
 * `#showList` changes its renderer and its items together, and `#choose` tells the two kinds of
 * item apart by their type. While the tab with lines is selected, a cycle asks the server for the
 * lines, and the answer comes back as `chatLinesKnown`.
 */
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { NoMoreConst } from '#data/NoMoreConst';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import type { BattlePlayerListItemSkin } from '#hud/battle/skins';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { Group } from '#platform/kit/Group';
import type { ItemTap } from '#platform/kit/List';
import type { ProgressBar } from '#platform/kit/ProgressBar';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { Agent } from '#scene/agents/Agent';
import { SceneManager } from '#scene/SceneManager';
import { fold } from '#ui/common/fold';
import { colored } from '#ui/common/texts';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { BubblePoint } from './BubblePoint';
import { ownAgent, passionCity } from './PassChatSceneView';
import type { PassionChatMainViewSkin } from './skins';

/**
 * These indexes follow the order of the tabs in `PassionChatMainViewSkin`.
 */
const PLAYERS = 0;
const LINES = 1;
/** Milliseconds between two requests for the number of players in each line. */
const ASK_MS = 2000;
const FOLD_MS = 350;
const GREEN = '#31D935';

export interface PassionChatMainView extends PartsOf<typeof PassionChatMainViewSkin> {}

/**
 * Panel on the main interface during passion chat. It lists the players or the lines (copies of the scene),
 * and shows the rewards and options.
 */
export class PassionChatMainView extends View {
  static override skin = 'PassionChatMainViewSkin';
  readonly #expGlow = new EffectSlot();
  readonly #moneyGlow = new EffectSlot();
  #isFolded = false;
  /**
   * True while the cycle that asks for lines is running. `#showTab` is also called from `update`,
   * and this flag keeps it from starting a second cycle.
   */
  #isAsking = false;
  override commands = [
    Events.cityAgentAdded,
    Events.cityAgentRemoved,
    Events.bubblePointExpChanged,
    Events.bubbleMoneyTotalChanged,
    Events.bubblePointAwardNumChanged,
    Events.chatLinesKnown,
    Events.chatLineChanged,
  ];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    const { formatMoney } = CurrencyConstD;
    for (const bar of [this.expBar, this.moneyBar]) {
      bar.labelFunction = (value, maximum) => `${formatMoney(value)}/${formatMoney(maximum)}`;
    }
  }

  protected override addUI(): void {
    super.addUI();
    this.tabBar.selectedIndex = PLAYERS;
    this.addL(this.tabBar, 'change', this.#showTab);
    this.addL(this.playerList, 'itemTap', ({ data }) => this.#choose((data as ItemTap).item));
    this.addL(this.hideBox, 'change', () => {
      const scenes = SceneManager.in;
      if (this.hideBox.selected) scenes.hideOtherPlayer();
      else scenes.showOtherPlayer();
    });
    this.addL(this.refuseBox, 'change', this.#keepRefusal);
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.rankBtn, () => UI.in.openUI('PassionChatRankView'));
    this.onTap(this.previewBtn, () => UI.in.openUI('PassionChatRewardWindow'));
    this.onTap(this.foldBtn, this.#fold);
  }

  override command(...[code]: Heard<this>): void {
    // The last branch handles agents that come or go, which redraw the list on either tab, and new
    // line data, which matters only while the lines are shown. Without that check, each answer
    // from the server would rebuild the list of players.
    if (code === Events.bubblePointExpChanged) this.#showExp();
    else if (code === Events.bubbleMoneyTotalChanged) this.#showMoney();
    else if (code === Events.bubblePointAwardNumChanged) this.#showBoxes();
    else if (code === Events.chatLineChanged) this.#showLine();
    else if (code !== Events.chatLinesKnown || this.tabBar.selectedIndex === LINES) this.#showList();
  }

  override update(): void {
    this.#showTab();
    this.#showExp();
    this.#showMoney();
    this.#showBoxes();
    this.#showLine();
    // Copies the check box to the setting, not the other way round, so the setting matches the box
    // as soon as the panel is shown.
    this.#keepRefusal();
    // Reads the state of the check box from the scene, because each new scene shows the other players again.
    this.hideBox.selected = passionCity()?.isShowOther === false;
  }

  #showTab(): void {
    const isLines = this.tabBar.selectedIndex === LINES;
    // Acts only when the kind of tab changes. Going to the lines clears the selection, which
    // belonged to a player, and asks at once, so that the numbers don't have to wait for the first
    // 2 seconds of the cycle. Going back stops the cycle.
    if (isLines !== this.#isAsking) {
      this.#isAsking = isLines;
      if (isLines) {
        this.playerList.selectedIndex = -1;
        this.#ask();
        this.addCycle(ASK_MS, this.#ask);
      } else this.removeTask(this.hashCode);
    }
    this.#showList();
  }

  #ask(): void {
    BubblePoint.in?.getLines();
  }

  #showList(): void {
    const isLines = this.tabBar.selectedIndex === LINES;
    // A missing parameter or 0 counts as one line. With 3, the list holds the numbers 1, 2 and 3.
    const lines = Data.getSystemParam('BUBBLE_POINT_ROOM_NUM') || 1;
    // Set before the collection, because the renderers expect different items: an agent for a
    // player, a number for a line.
    this.playerList.itemRenderer = isLines ? 'PassionRoomListItem' : 'PassionPlayerListItem';
    if (isLines) {
      this.playerList.collection = Array.from({ length: lines }, (_, index) => index + 1);
      return;
    }
    const others = (passionCity()?.agentList ?? []).filter(({ hold }) => !hold);
    const target = ownAgent()?.lastTarget;
    this.playerList.collection = others;
    // Marks the agent that the player last targeted. Without a target among the others,
    // `findIndex` gives -1, which selects nothing.
    this.playerList.selectedIndex = others.findIndex(agent => agent === target);
  }

  #choose(item: unknown): void {
    if (item instanceof Agent) {
      ownAgent()?.moveToTarget(item);
      return;
    }
    const line = item as number;
    const question = Msg.getPHE('bubble_point_enter_room', line);
    // The request is sent only after the player confirms. `reqBubblePointCity` then still checks
    // the bag, the scene and the free places.
    Prompt.confirm(question, null, null, () => BubblePoint.in?.reqBubblePointCity(line));
  }

  /**
   * Shows progress and moves the glow to the end of the filled part. With a bar 232 wide, a value
   * of 150 and a maximum of 200, the glow stands 174 to the right of the bar's start. A value
   * above the maximum keeps it at the right end, and a maximum of 0 puts it at the start instead
   * of dividing by zero.
   */
  #showGain(bar: ProgressBar, glow: EffectSlot, holder: Group, value: number, maximum: number): void {
    bar.maximum = maximum;
    bar.value = value;
    holder.x = bar.x + bar.width * (maximum > 0 ? Math.min(1, value / maximum) : 0);
    glow.show(holder, ConstD.getUIEffect('jindudian/'), 'jindudian');
  }

  #showExp(): void {
    const { bubblePointExp = 0, bubblePointExpMax = 0 } = Player.in ?? {};
    this.#showGain(this.expBar, this.#expGlow, this.expGlow, bubblePointExp, bubblePointExpMax);
  }

  #showMoney(): void {
    // The maximum depends on the player's level. If no range of levels matches, it is 0 and the
    // glow stays at the start of the bar.
    const max = BubblePoint.in?.getBubblePointCfg()?.moneyMax ?? 0;
    const { bubbleMoneyTotal = 0 } = Player.in ?? {};
    this.#showGain(this.moneyBar, this.#moneyGlow, this.moneyGlow, bubbleMoneyTotal, max);
  }

  #showBoxes(): void {
    const max = Data.getSystemParam('BUBBLE_POINT_AWARD_NUM') ?? 0;
    // Shows the boxes still to come, not those received: with a maximum of 10 and 3 received, the
    // text gets 7.
    this.boxTxt.text = Msg.getPHE('bubble_point_award_num', max - (Player.in?.bubblePointAwardNum ?? 0));
  }

  #showLine(): void {
    this.lineTxt.text = Msg.getPHE('bubble_point_line_msg', passionCity()?.line ?? 0);
  }

  #keepRefusal(): void {
    NoMoreConst.bubblePointQc = this.refuseBox.selected;
  }

  #fold(): void {
    this.#isFolded = !this.#isFolded;
    this.foldBtn.selected = this.#isFolded;
    fold(this.playerGrp, this.#isFolded, FOLD_MS);
  }

  protected override removeUI(): void {
    // Cleared so that the next `#showTab` on the lines starts a new cycle. The tab and the scroll
    // position go back to their start as well.
    this.#isAsking = false;
    this.#expGlow.dispose();
    this.#moneyGlow.dispose();
    this.playerList.scrollV = 0;
    this.tabBar.selectedIndex = PLAYERS;
  }
}

export interface PassionListItem<T> extends ItemView<T>, PartsOf<typeof BattlePlayerListItemSkin> {}

/**
 * Shared row of both lists. Subclasses only fill in the text with `show`, while this class handles
 * missing data and the mark of the selected row.
 */
export abstract class PassionListItem<T> extends ItemView<T> {
  static override skin = 'BattlePlayerListItemSkin';

  protected override onSelected(): void {
    this.#mark();
  }

  override update(): void {
    // Also true for 0, which does no harm to the lines because their numbers start at 1.
    if (!this.data) return;
    this.show(this.data);
    this.#mark();
  }

  #mark(): void {
    // Selection can change before the parts of the skin exist. `update` calls this again, so the
    // mark is then set.
    if (this.isReady) this.selectImg.visible = this.selected;
  }

  protected abstract show(data: T): void;
}

export class PassionPlayerListItem extends PassionListItem<Agent> {
  protected override show(agent: Agent): void {
    this.playerNameText.text = agent.name;
  }
}

export class PassionRoomListItem extends PassionListItem<number> {
  protected override show(line: number): void {
    const known = BubblePoint.in?.getLineInfo(line);
    // Counts players who are about to enter, like the check in `reqBubblePointCity`. With 12
    // inside, 3 entering and a limit of 50, the row shows (15/50). Until the server has described
    // the line, the row shows only its name.
    const count = known && `(${known.personNum + known.entering}/${BubblePoint.BUBBLE_POINT_PERSON_NUM})`;
    const name = Msg.getPHE('bubble_point_room', line);
    this.playerNameText.markup = count ? `${name} ${colored(GREEN, count)}` : name;
  }
}

// `#showList` and the skin refer to the renderers by these strings, so both sides must change
// together.
classes.register('PassionChatMainView', PassionChatMainView);
classes.register('PassionPlayerListItem', PassionPlayerListItem);
classes.register('PassionRoomListItem', PassionRoomListItem);
