import { EXPERIENCE } from '#data/items';
import { StarUtils } from '#data/StarUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, use } from '#platform/core/classes';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Item } from '#player/items/Item';
import { Player } from '#player/Player';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { BattleWinViewSkin } from '../skins';
import { showItems, showRank } from './parts';
import { ResultPanel } from './ResultPanel';

interface NextChallenge {
  /** Returns whether there is a next challenge. */
  waits(fairylandId: number): boolean | undefined;
  /** Starts the next challenge. */
  begin(fairylandId: number): void;
}

/** Next challenges, by the type of the scene. */
const NEXT: Readonly<Record<number, NextChallenge>> = {
  [SceneType.TOWER]: {
    waits: () => Player.in?.hasNextFloor(),
    begin: () => Player.in?.challengeEverydayTower(),
  },
  [SceneType.DREAM]: {
    waits: id => use('FairylandCon')?.hasNextChallenge(id),
    begin: id => use('FairylandCon')?.challengeNextFairylandDungeon(id),
  },
  [SceneType.ABYSS]: {
    waits: () => !!use('AbyssCon')?.nextDungeonID,
    begin() {
      const abyss = use('AbyssCon');
      abyss?.challengeAbyssDungeon(abyss.nextDungeonID);
    },
  },
};

/**
 * Page of the result window after a victory. Shows rewards, and buttons to leave or to start the next
 * challenge.
 *
 * States of the skin: "1" only rewards, "2" also the player's rank, "3" battle of a series, "4" battle that others
 * continue, "5" battle of a series with stars, "6" groups of rewards, "7" separate rewards for the first victory.
 */
export interface BattleWinView extends PartsOf<typeof BattleWinViewSkin> {}
export class BattleWinView extends ResultPanel {
  static override skin = 'BattleWinViewSkin';
  override commands = [Events.nextStageLoaded];
  #next: NextChallenge | undefined;
  #canGoOn = false;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.quitBattleScene);
    this.onTap(this.nextBtn, this.doChallengeNext);
    this.starList.layout = new GridLayout({ rows: 1, gap: 16 });
    this.regUI(this.sureBtn, 'ZDJS-LQJLAN');
    this.regGuide('BattleWinView.quitBattleScene', this.quitBattleScene);
  }

  get #fairylandId(): number {
    return this.info?.params?.fairylandId ?? 0;
  }

  get #room() {
    return SceneManager.in.room;
  }

  /** Whether the player has left the room of this battle. There is no next challenge then. */
  get #hasLeft(): boolean {
    const { sceneeid = 0 } = this.info ?? {};
    return sceneeid > 0 && this.#room?.$eid !== sceneeid;
  }

  override update(): void {
    const { sceneType, dropItems = [] } = this.info!;
    const params = this.info!.params ?? {};
    const room = this.#room;
    this.#canGoOn = false;
    this.#next = NEXT[sceneType]?.waits(this.#fairylandId) ? NEXT[sceneType] : undefined;
    this.#showNext(false, false);
    let state = this.stateOf('winState');
    if (sceneType === SceneType.GUILD_BEAST && room?.isPlaying) state = '4';
    else if (this.#next && !this.#hasLeft && isA(room, 'LRoom')) {
      this.#canGoOn = room.canEnterNext;
      this.#showNext(this.#canGoOn, !this.#canGoOn);
    }
    this.currentState = state;
    if (state !== '4') this.playEffect(true);

    const drops = params.exp ? [Item.getItemObject(0, EXPERIENCE, params.exp), ...dropItems] : dropItems;
    if (state === '2') showRank(this, params);
    if (state === '5') {
      this.timeTxt.text = Msg.getPHE('dungeon_cost_time', params.time ?? 0);
      this.starList.collection = StarUtils.getStarList(params.star ?? 1, 1, 3);
    }
    if (state === '5' || state === '7') {
      this.#showGroup(this.firstPassGroup, 0, params.firstItems ?? []);
      this.#showGroup(this.todayPassGroup, 1, dropItems.length ? drops : []);
      showItems(this.itemFirstList, params.firstItems);
      showItems(this.passItemList, drops);
    } else if (state === '6') this.multiRewardList.collection = params.multiItems ?? [];
    else {
      showItems(this.itemList, drops);
      this.itemGroup.visible = this.itemGroup.inLayout = drops.length > 0;
    }

    if (this.#canGoOn || !this.#isSeries) this.startCountdown();
    else this.showTime();
  }

  #showGroup(group: typeof this.firstPassGroup, index: number, items: readonly unknown[]): void {
    if (!items.length) group.removeFromParent();
    else if (!group.parent) this.totalItemGroup.addChildAt(group, index);
  }

  /** Called when the room of the next challenge has loaded. */
  override command(): void {
    if (!this.#isSeries || !this.#next || this.#hasLeft) return;
    if (!isA(this.#room, 'LRoom') || !this.#room.canEnterNext) return;
    this.#canGoOn = true;
    this.#showNext(true, false);
    this.startCountdown();
  }

  /** Shows the button for the next challenge, or a text while the challenge is loading. */
  #showNext(isReady: boolean, isComing: boolean): void {
    this.nextBtn.visible = this.nextBtn.inLayout = isReady;
    this.waitTxt.visible = this.waitTxt.inLayout = isComing;
  }

  /** Whether the battle belongs to a series. The next challenge then starts at the end of the countdown. */
  get #isSeries(): boolean {
    return this.currentState === '3' || this.currentState === '5';
  }

  protected override showTime(): void {
    const quit = 'get_item_and_quit';
    this.countOn(this.sureBtn, this.#isSeries ? quit : `${quit}_count_down`);
    const next = 'get_item_and_challenge_next';
    this.countOn(this.nextBtn, this.#isSeries ? `${next}_count_down` : next);
  }

  protected override onTimeUp(): void {
    if (this.#isSeries) this.doChallengeNext();
    else this.quitBattleScene();
  }

  /** Starts the next challenge. The server then moves the player to the room of this challenge. */
  doChallengeNext(): void {
    if (!this.isReady) return;
    this.stopCountdown();
    this.#next?.begin(this.#fairylandId);
    UI.in.closeUI('BattleResultView');
  }
}

classes.register('com.BattleWinView', BattleWinView);
