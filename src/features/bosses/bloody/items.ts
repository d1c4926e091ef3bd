/*
 * Draws the entries of the bloody battle's lists: chapters, stages, team members, teams to join
 * and records. The entries take their content from `data`, and some also ask `BloodyBattleCon` for
 * live values such as the player's team or the remaining helps. Taps open another window or send a
 * request through the controller. The stage cell also listens to events, so it can redraw itself
 * without a new list.
 */
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import type { ItemLike } from '#data/items';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Struct } from '#platform/core/remote/calls';
import type { PartsOf } from '#platform/kit/skin';
import { TeamMemberItem } from '#player/teams/TeamMemberItem';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import { InviteType } from '../wanted/inviteModes';
import { BloodyBattleCon, CHAPTER_RED, Red } from './BloodyBattleCon';
import { type BloodyBattleInfo, BloodyBattleItem } from './BloodyBattleInfo';
import { BloodyBattleTeamInfo } from './BloodyBattleTeamInfo';
import type * as skins from './skins';

/**
 * Can be undefined, so callers use `?.` and the entries can draw themselves without a controller.
 */
const battles = () => BloodyBattleCon.in;

export interface BossBloodyBattleItemView extends PartsOf<typeof skins.BossBloodyBattleItemViewSkin> {}

/** Row of a chapter, with a button that opens the chapter. */
export class BossBloodyBattleItemView extends ItemView<BloodyBattleInfo> {
  static override skin = 'BossBloodyBattleItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.enterBtn, this.#enter);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.chapterNameTxt.text = data.chapterName;
    this.titleTxt.text = data.title;
    this.updateImage(this.headImg, ConstD.getBossIconUrl(data.bossPic));
    this.itemList.collection = DropGroupUtils.getAllDropItems(data.dropId);
    const { isPass, preChapterPass, isSatisfyAwake } = data;
    show(this.passedImg, isPass);
    show(this.closedImg, !preChapterPass);
    show(this.awakeTxt, !isSatisfyAwake);
    this.awakeTxt.text = Msg.getPHE('blood_awake_level_desc', data.awakeLevel);
    // Needs both an unlocked stage and a high enough plan. If only the plan is too low, `awakeTxt`
    // gives the reason and `closedImg` stays hidden.
    show(this.enterBtn, preChapterPass && isSatisfyAwake);
    // Bound here and not in `addUI`, because the chapter's ID comes from `data`.
    this.bindItem(this.enterBtn, CHAPTER_RED, [data.id]);
  }

  #enter(): void {
    const { data } = this;
    if (!data) return;
    // During a bloody battle the player gets a message instead of the window.
    if (SceneManager.in.sceneType === SceneType.BLOODY_BATTLE) {
      Prompt.msgId('bloody_battle_in_fighting');
      return;
    }
    const team = battles()?.myTeamInfo;
    // The stage of the player's team takes precedence, but only in the team's own chapter. With a
    // team at stage 12 of chapter 2, the row of chapter 2 passes 12, and the row of chapter 3
    // passes the stage of its `defaultItem`.
    const stageId = team?.chapterId === data.id ? team.stageId : data.defaultItem?.stageId;
    UI.in.openUI('BossBloodyRoomView', { data, stageId });
  }
}

/** Returns the rewards that the cell of a stage shows, and the skin state `tag` of the label beside them. */
function rewardsOf(stage: BloodyBattleItem): readonly [tag: string, items: ItemLike[]] {
  const { firstPass, status, firstDropIdItems, passDropIdItems } = stage;
  // Checked before `status`, so after the first victory the cell shows the usual rewards in every
  // state.
  if (firstPass) return ['2', passDropIdItems];
  if (status === BloodyBattleItem.STATE_WAIT) return ['1', firstDropIdItems];
  // Only stages without `firstPass` get here. `status` 0 gives '3', while 2 and 3 give '2'.
  return [status === BloodyBattleItem.STATE_UNOPEN ? '3' : '2', passDropIdItems];
}

export interface BossBloodyStageItemView extends PartsOf<typeof skins.BossBloodyStageItemViewSkin> {}

/** Cell of a stage, with its boss. It shows the rewards, or a button for the treasure box. */
export class BossBloodyStageItemView extends ItemView<BloodyBattleItem> {
  static override skin = 'BossBloodyStageItemViewSkin';
  override commands = [Events.bloodyStageChanged, Events.bloodyBoxOpened];
  /**
   * Kept for the life of the cell: `update` shows the current boss in it, and `removeUI` disposes
   * of it.
   */
  readonly #figure = new FigureSlot();

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.openBtn, event => {
      // Stops the event. Otherwise the tap would also select the stage.
      event.stop();
      UI.in.openUI('BossBloodyOpenBoxView', this.data);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { chapterId, stageId, status } = data;
    this.dungeonNameTxt.text = data.stageName;
    this.#figure.show(this.dungeonIcon, data.bossPic);
    this.flagImg.visible = status === BloodyBattleItem.STATE_PASS;
    const [tag, items] = rewardsOf(data);
    this.rewardStaus.currentState = tag;
    // Requires a first victory. Then `status` 3 shows the button even if `boxOpenned` is 1,
    // `status` 2 shows it until today's box is open, and 0 and 1 don't show it.
    const hasBox = !!data.firstPass && (data.canMop || (data.isDone && !data.boxOpenned));
    this.openBtn.visible = hasBox;
    this.itemList.visible = !hasBox;
    // True if a fight gives rewards. A player who has already passed the stage today only gets rewards for
    // helping others, a limited number of times per day.
    const isRewarded = status !== BloodyBattleItem.STATE_PASS || !!battles()?.remainHelpCount;
    // A stage that was passed today, with its box opened and no helps left, shows neither the
    // button nor any items.
    this.itemList.collection = hasBox || !isRewarded ? [] : items;
    const check = () => battles()?.checkBloodyBossStageRedTip(chapterId, stageId);
    this.regRed(this, Red.STAGE, check, this, [], 'TR');
  }

  override command(...[, place]: Heard<this>): void {
    const { chapterId, stageId } = this.data ?? {};
    // An event without a place redraws every cell. Otherwise both IDs must match, so that one
    // change doesn't redraw the whole strip.
    if (!place || (place.chapterId === chapterId && place.stageId === stageId)) this.update();
  }

  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

export class BossBloodyPlayerItem extends TeamMemberItem {
  protected readonly inviteType = InviteType.BLOODY;

  /**
   * Tells the base class whether the player leads the team. Without a controller the answer is
   * false.
   */
  protected get leads(): boolean {
    return !!battles()?.isLeader;
  }
  protected kick(rid: number): void {
    battles()?.reqBloodyBattleKickSomeoneOut(rid);
  }
}

export interface BossBloodyRoomItem extends PartsOf<typeof skins.BossBloodyRoomItemSkin> {}

/** Row of a team that the player can join. */
export class BossBloodyRoomItem extends ItemView<BloodyBattleTeamInfo> {
  static override skin = 'BossBloodyRoomItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.joinBtn, () => {
      const { chapterId, stageId, leaderRid } = this.data ?? {};
      battles()?.reqBloodyBattleJoinTeam(chapterId, stageId, leaderRid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.leaderNameTxt.text = data.getLeaderName();
    // A team with one free place shows 2/3.
    this.numTxt.text = `${data.memberNum}/${BloodyBattleTeamInfo.TOTAL_MEMBER}`;
  }
}

export interface BossBloodyRecordView extends PartsOf<typeof skins.BossBloodyRecordViewSkin> {}

/** Row with a record of a stage: the first team that has passed the stage, or the fastest team. */
export class BossBloodyRecordView extends ItemView<Struct<'BloodyBattleRecord'> | undefined> {
  static override skin = 'BossBloodyRecordViewSkin';

  override update(): void {
    const { data } = this;
    // The position selects the skin state: index 0 gives '1' for the first team, and index 1 gives
    // '2' for the fastest, in the order that `#showRecords` sets.
    this.currentState = String(this.itemIndex + 1);
    // Without a record the three texts are cleared, so the row doesn't keep those of an earlier
    // one.
    this.nameTxt.text = data?.teamName ?? '';
    this.costTxt.text = data ? DateUtils.formatDigitTimespan(data.timeCost) : '';
    // `passTime` is in seconds, but the date needs milliseconds, so 5 becomes 5000.
    this.timeTxt.text = data ? DateUtils.formatChinese(DateUtils.getRelativeDate(1000 * data.passTime)) : '';
  }
}

classes.register('BossBloodyBattleItemView', BossBloodyBattleItemView);
classes.register('BossBloodyStageItemView', BossBloodyStageItemView);
classes.register('BossBloodyPlayerItem', BossBloodyPlayerItem);
classes.register('BossBloodyRoomItem', BossBloodyRoomItem);
classes.register('BossBloodyRecordView', BossBloodyRecordView);
