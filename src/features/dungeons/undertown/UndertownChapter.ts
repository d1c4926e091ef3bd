import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import type { DungeonsData, UndertownStage } from './tables';

/** Dungeon of a chapter. */
export class UndertownDungeon {
  readonly id: number;
  readonly stageName: string;
  readonly time: number;
  readonly bossPic: string;
  readonly firstDropId: number;
  readonly passDropId: number;
  readonly power: number;
  readonly #shown: readonly number[];
  #items: ItemLike[] | undefined;

  constructor(
    row: UndertownStage,
    readonly chapter: UndertownChapter,
  ) {
    this.id = row.id;
    this.stageName = row.stageName ?? '';
    this.time = row.time ?? 0;
    this.bossPic = row.bossPic ?? '';
    this.firstDropId = row.firstDropId ?? 0;
    this.passDropId = row.passDropId ?? 0;
    this.power = row.power ?? 0;
    this.#shown = row.showRewardItem ?? [];
  }

  get showRewardItem(): readonly ItemLike[] {
    return (this.#items ??= DropGroupUtils.getShowItems(this.#shown));
  }

  /** Rewards for victories after the first one. */
  get passItems(): readonly ItemLike[] {
    return this.passDropId ? DropGroupUtils.getAllDropItems(this.passDropId) : [];
  }
  /** Rewards for helping other players. Empty if the player can't get more of them today. */
  get thanks(): readonly ItemLike[] {
    return Player.in?.giveHandUndertownTimes ? this.passItems : [];
  }

  /** State of the dungeon. 1: open, 2: done today, 3: locked. `UnderTownStatusSkin` has the same states. */
  get stateShow(): '1' | '2' | '3' {
    const undertown = use('Undertown');
    if (!undertown || undertown.isMoped(this.chapter.id, this.id)) return '2';
    return undertown.canChallenge(this.chapter.id, this.id) ? '1' : '3';
  }

  /** Called by the arrows of the list, which have a red point if a hidden dungeon has one. */
  showRedTip(): boolean {
    return !!use('Undertown')?.canMop(this.chapter.id, this.id);
  }
}

export class UndertownChapter {
  readonly id: number;
  readonly chapterName: string;
  readonly res: string;
  /** ID of the drop group whose items are shown as possible rewards. */
  readonly showRewardItem: number;
  readonly vipLv: number;
  readonly duns: readonly UndertownDungeon[];

  constructor(row: DungeonsData) {
    this.id = row.id;
    this.chapterName = row.chapterName ?? '';
    this.res = row.res ?? '';
    this.showRewardItem = row.showRewardItem ?? 0;
    this.vipLv = row.vipLv ?? 0;
    this.duns = (row.datas ?? []).map(stage => new UndertownDungeon(stage, this));
  }

  get dunNum(): number {
    return this.duns.length;
  }

  /** Returns the dungeon with the ID `dunId`. The first dungeon of each chapter has the ID 1. */
  getDunInfo(dunId: number | undefined): UndertownDungeon | undefined {
    return this.duns[(dunId ?? 0) - 1];
  }

  get canEnter(): boolean {
    return !!use('Undertown')?.canChallenge(this.id, 1);
  }

  /**
   * Returns a text with the required VIP level. The text is empty if the player's VIP level is high enough.
   */
  vipMsg(): string {
    const vip = VipManager.instance;
    if (!vip || (Player.in?.vipLevel ?? 0) >= this.vipLv) return '';
    const key = vip.isShowSvip(this.vipLv) ? 'undertown_svip_open' : 'undertown_vip_open';
    return Msg.getPHE(key, vip.getShowLevel(this.vipLv));
  }

  /** Unused in this project, but kept for extensions. */
  getDefautDunId(): number {
    return use('Undertown')?.getDefautDunId(this.id) ?? 1;
  }

  showRedTip(): boolean {
    return this.duns.some(dungeon => dungeon.showRedTip());
  }
}
