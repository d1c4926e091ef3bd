/*
 * Fills the list cells for an undertown dungeon, a team member and a team to join, and registers
 * them by name so that lists can refer to them by string. The dungeon and team cells copy their
 * data to their parts in `update`. Joining and kicking go to `Undertown.instance`, and do nothing
 * while there is none.
 */
import { DropGroupUtils } from '#data/DropGroupUtils';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { TeamMemberItem } from '#player/teams/TeamMemberItem';
import { ItemView } from '#ui/ItemView';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import type { UnderTownRoomItemSkin, UnderTownStageItemViewSkin } from './skins';
import { Undertown } from './Undertown';
import type { UndertownDungeon } from './UndertownChapter';
import type { UndertownTeamInfo } from './UndertownTeamInfo';

const DUNGEON_RED = 20_315;
/** Number of rewards that a cell shows. */
const SHOWN = 2;
const MAX_MEMBERS = 3;
/** Value that tells the invitation window to invite players to the undertown. */
const TYPE_UNDERTOWN = 3;

export interface UnderTownStageItem extends PartsOf<typeof UnderTownStageItemViewSkin> {}

/** Cell of a dungeon, with its boss and rewards. */
export class UnderTownStageItem extends ItemView<UndertownDungeon> {
  static override skin = 'UnderTownStageItemViewSkin';
  readonly #figure = new FigureSlot();

  override update(): void {
    const { data } = this;
    // Without data the parts keep what they showed before.
    if (!data) return;
    this.#figure.show(this.dungeonIcon, data.bossPic);
    this.dungeonNameTxt.text = data.stageName;
    const { stateShow, firstDropId, thanks, passItems } = data;
    this.rewardStaus.currentState = stateShow;
    // State 1 shows the rewards of today's first victory, 2 those for helping, and 3 those for
    // later victories. A finished dungeon shows none when `thanks` is empty because no help is
    // left today.
    const rewards = { 1: DropGroupUtils.getAllDropItems(firstDropId), 2: thanks, 3: passItems };
    this.itemList.collection = rewards[stateShow].slice(0, SHOWN);
    this.flagImg.visible = stateShow === '2';
    // The key needs both IDs, because dungeon IDs start at 1 again in each chapter.
    this.bindItem(this, DUNGEON_RED, [data.chapter.id, data.id]);
  }

  /**
   * The cell creates the figure slot itself, so it also has to dispose of it.
   */
  protected override removeUI(): void {
    this.#figure.dispose();
  }
}

export class UnderTownPlayerItem extends TeamMemberItem {
  protected readonly inviteType = TYPE_UNDERTOWN;

  protected get leads(): boolean {
    return !!Undertown.instance?.isLeader;
  }
  protected kick(rid: number): void {
    Undertown.instance?.reqKickSomeoneOutUndertown(rid);
  }
}

export interface UnderTownRoomItem extends PartsOf<typeof UnderTownRoomItemSkin> {}

/** Row of a team that the player can join. */
export class UnderTownRoomItem extends ItemView<UndertownTeamInfo> {
  static override skin = 'UnderTownRoomItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.joinBtn, () => {
      const { chaId, dunId, leaderRid } = this.data ?? {};
      Undertown.instance?.reqJoinUndertownTeam(chaId, dunId, leaderRid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.roomNameTxt.text = data.leaderName;
    // With a `memberNum` of 2, the text is 2/3.
    this.numTxt.text = `${data.memberNum}/${MAX_MEMBERS}`;
  }
}

classes.register('UnderTownStageItem', UnderTownStageItem);
classes.register('UnderTownPlayerItem', UnderTownPlayerItem);
classes.register('UnderTownRoomItem', UnderTownRoomItem);
