/*
 * Shows three pages of rewards and sends the claims for them. Opening the window requests the
 * reward state, which `DuelKingCon` stores. The pages pick and order the entries, and the rows
 * work out from the same state whether a reward is open, ready or taken. A tap only sends a
 * request: the state changes when the server's reply reaches `DuelKingCon`, whose event then
 * refreshes the rows.
 */
import { Claim, inOrder } from '#data/Claims';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { TabWindow } from '#ui/TabWindow';
import { showClaim } from '#ui/widgets/claiming';
import { DuelKingCon } from './DuelKingCon';
import type { DuelKingCfg, DuelKingPointInfo } from './DuelKingInfos';
import type {
  DuelKingScoreRankItemSkin,
  DuelKingScoreStackViewSkin,
  DuelKingSettlementItemSkin,
  DuelKingSettlementStackViewSkin,
} from './skins';

/** Window with the rewards for grades, duel points and seasons. Each kind has its own page. */
export class DuelKingSettlementView extends TabWindow {
  static override skin = 'DuelKingSettlementViewSkin';

  protected override get pages() {
    return [DuelKingSettlementStackView, DuelKingScoreStackView, DuelKingAwardStackView];
  }

  protected override addUI(): void {
    super.addUI();
    DuelKingCon.in?.reqKingAward();
  }
}

/**
 * Both `DuelKingCfg` and `DuelKingPointInfo` fit this shape. Their getters read the component on
 * each access, so the values can change while an entry is on display.
 */
interface Prize {
  readonly isGot: boolean;
  readonly isEnough: boolean;
}
function stateOf({ isGot, isEnough }: Prize): number {
  if (isGot) return Claim.TAKEN;
  return isEnough ? Claim.READY : Claim.OPEN;
}

/** Sort keys for rewards. Rewards that can be claimed come first, and claimed rewards come last. */
const readyFirst = [
  ({ isEnough }: Prize) => (isEnough ? 0 : 1),
  ({ isGot }: Prize) => (isGot ? 1 : 0),
] as const;

abstract class PrizePage extends StackViewBase {
  /**
   * `declare` gives the part a type without creating a field, which could otherwise overwrite the
   * part with undefined.
   */
  declare readonly awardList: PartsOf<typeof DuelKingSettlementStackViewSkin>['awardList'];
  protected abstract prizes(ladder: DuelKingCon): readonly object[];

  /**
   * The order follows the state at this moment. A later claim changes the sort keys but doesn't
   * move the entries until the collection is set again.
   */
  override update(): void {
    if (!DuelKingCon.in) return;
    this.awardList.collection = this.prizes(DuelKingCon.in);
  }

  protected override onShow(): void {
    this.updateIfReady();
  }
}

export interface DuelKingSettlementStackView extends PartsOf<typeof DuelKingSettlementStackViewSkin> {}

/**
 * Page with the rewards for reaching a grade. The lowest grade has no reward, because all players start
 * there.
 */
export class DuelKingSettlementStackView extends PrizePage {
  static override skin = 'DuelKingSettlementStackViewSkin';

  protected prizes({ guardInfoArr }: DuelKingCon) {
    // `slice` also makes a copy, so `sort` leaves `guardInfoArr` in the order of IDs that the
    // search for a rank's grade relies on. Higher IDs are lower grades and come first, as they
    // must be claimed first. With own grade 2, `maxRiseGrade` 4 and five grades, the order is 3,
    // 2, 1, 4.
    return guardInfoArr.slice(0, -1).sort(inOrder<DuelKingCfg>(...readyFirst, ({ id }) => -id));
  }
}

export interface DuelKingScoreStackView extends PartsOf<typeof DuelKingScoreStackViewSkin> {}

export class DuelKingScoreStackView extends PrizePage {
  static override skin = 'DuelKingScoreStackViewSkin';

  protected prizes({ pointInfoArr }: DuelKingCon) {
    // Within a group, lower IDs come first, which is also the order in which they can be claimed.
    return pointInfoArr.toSorted(inOrder<DuelKingPointInfo>(...readyFirst, ({ id }) => id));
  }
}

/** Page with the rewards for the grade that a player has at the end of a season. */
export class DuelKingAwardStackView extends PrizePage {
  static override skin = 'DuelKingAwardStackViewSkin';

  protected prizes({ guardInfoArr }: DuelKingCon) {
    // Keeps the order of IDs, so the best grade is on top. The last grade is included, since it
    // can have a season reward too.
    return guardInfoArr;
  }
}

// Rows that show a reward

export interface GradeItem extends PartsOf<typeof DuelKingSettlementItemSkin> {}

/** Row of a grade with its reward. */
export abstract class GradeItem extends ItemView<DuelKingCfg> {
  override commands = [Events.kingAwardTaken];
  protected abstract readonly state: string;
  protected abstract dropOf(grade: DuelKingCfg): number;
  protected abstract claimOf(grade: DuelKingCfg): number;
  protected abstract claim(grade: DuelKingCfg): void;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      // Reads `data` at the time of the tap, so the button acts on the grade that the row shows
      // then.
      if (this.data) this.claim(this.data);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.currentState = this.state;
    this.guardImg.source = `icon_${data.res}`;
    this.guardTxt.text = data.name;
    this.itemList.collection = DropGroupUtils.getAllDropItems(this.dropOf(data));
    this.command();
  }

  override command(): void {
    if (this.data) showClaim(this, this.claimOf(this.data));
  }
}

export class DuelKingSettlementItem extends GradeItem {
  static override skin = 'DuelKingSettlementItemSkin';
  protected readonly state = 'segment_state';

  protected dropOf({ upgradeGrade }: DuelKingCfg): number {
    return upgradeGrade;
  }
  protected claimOf(grade: DuelKingCfg): number {
    return stateOf(grade);
  }

  /** Claims the reward of a grade. The rewards of lower grades must be claimed first. */
  protected claim({ id }: DuelKingCfg): void {
    const ladder = DuelKingCon.in!;
    // A lower ID is a better grade, so this one hasn't been reached yet.
    if (id < ladder.myGuardId) return;
    // The request names no grade, so only the next one in order may be tapped. With `maxRiseGrade`
    // 4 that is grade 3, and other reached grades show the message.
    if (ladder.maxRiseGrade === id + 1) ladder.getKingRiseAward();
    else Prompt.msgId('duel_king_risegrade_err');
  }
}

export class DuelKingAwardItem extends GradeItem {
  static override skin = 'DuelKingSettlementItemSkin';
  protected readonly state = 'preview_state';

  protected dropOf({ seasonAwards }: DuelKingCfg): number {
    return seasonAwards;
  }

  protected claimOf({ id }: DuelKingCfg): number {
    const ladder = DuelKingCon.in!;
    // Only the grade of the last season's final rank has a reward to claim. If grade 3 covers the
    // ranks 11 to 50, a final rank of 12 makes row 3 ready. Without a final rank the ID is 0.
    if (id !== ladder.getGuarId(ladder.lastRank)) return Claim.OPEN;
    return ladder.isGot ? Claim.TAKEN : Claim.READY;
  }

  protected claim(grade: DuelKingCfg): void {
    // Taps on rows that are open or already taken do nothing.
    if (this.claimOf(grade) === Claim.READY) DuelKingCon.in?.getKingAward();
  }
}

export interface DuelKingScoreRankItem extends PartsOf<typeof DuelKingScoreRankItemSkin> {}

export class DuelKingScoreRankItem extends ItemView<DuelKingPointInfo> {
  static override skin = 'DuelKingScoreRankItemSkin';
  override commands = [Events.kingPointsTaken];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, this.#claim);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // Current and required points, such as 5/8.
    this.pointTxt.text = `${DuelKingCon.in?.point ?? 0}/${data.point}`;
    this.itemList.collection = DropGroupUtils.getAllDropItems(data.drop);
    showClaim(this, stateOf(data));
  }

  #claim(): void {
    const ladder = DuelKingCon.in;
    // With too few points the tap does nothing, and no message appears.
    if (!ladder || !this.data || ladder.point < this.data.point) return;
    // Rewards are claimed one by one in the order of their IDs, and the request doesn't name one.
    // If none is claimed yet, `maxPointGrade` is 0 and only ID 1 passes, even if the points are
    // enough for ID 2.
    if (ladder.maxPointGrade === this.data.id - 1) ladder.getPointAward();
    else Prompt.msgId('duel_king_risegrade_err');
  }
}

// Only the concrete classes are registered. `PrizePage` and `GradeItem` are abstract and can't be
// created.
classes.register('DuelKingSettlementView', DuelKingSettlementView);
classes.register('DuelKingSettlementStackView', DuelKingSettlementStackView);
classes.register('DuelKingScoreStackView', DuelKingScoreStackView);
classes.register('DuelKingAwardStackView', DuelKingAwardStackView);
classes.register('DuelKingSettlementItem', DuelKingSettlementItem);
classes.register('DuelKingAwardItem', DuelKingAwardItem);
classes.register('DuelKingScoreRankItem', DuelKingScoreRankItem);
