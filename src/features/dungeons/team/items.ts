/*
 * Draws the three kinds of cells on the team dungeon page: dungeons, open teams and team members.
 * Each cell fills its parts from `data` in `update` and returns early while it has none. Taps on
 * the join and kick buttons go to `TeamDungeonCon`, which checks them and sends the request. The
 * cells don't change a team themselves; the page redraws its lists when the component's events
 * arrive.
 */
import type { ItemLike } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { TeamMember } from '#player/teams/TeamRecord';
import { ItemView } from '#ui/ItemView';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { headOf } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import type {
  TeamDungeonPlayerItemSkin,
  TeamDungeonRoomItemSkin,
  TeamDungeonStageItemViewSkin,
} from './skins';
import { TeamDungeonCon } from './TeamDungeonCon';
import type { TeamDungeonInfo } from './TeamDungeonInfo';
import type { TeamDungeonTeamInfo } from './TeamDungeonTeamInfo';

const OPEN_COLOR = 0x86310c;
const LOCKED_COLOR = 0xc00c0c;
/**
 * Used only for the text, so 2 members appear as 2 of 3. It doesn't limit who can join.
 */
const MAX_MEMBERS = 3;

/**
 * Leaves out a part that is 0: grade 0 and level 30 give only the level text, and two zeros give
 * an empty string.
 */
const gradeAndLevel = (grade: number, level: number): string =>
  (grade ? Msg.getPHE('common_grade_desc', grade) : '') +
  (level ? Msg.getPHE('common_level_desc', level) : '');

export interface TeamDungeonStageItemView extends PartsOf<typeof TeamDungeonStageItemViewSkin> {}

/** Cell of a team dungeon, with its rewards. */
export class TeamDungeonStageItemView extends ItemView<TeamDungeonInfo> {
  static override skin = 'TeamDungeonStageItemViewSkin';
  readonly #figure = new FigureSlot();

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.#figure.show(this.dungeonIcon, data.res);
    this.dungeonNameTxt.text = data.name;
    const isFree = data.isCanChallenge;
    // A locked dungeon shows its required grade and level in place of the reward title, in the
    // other color.
    this.rewardNameTxt.textColor = isFree ? OPEN_COLOR : LOCKED_COLOR;
    const title = data.isFirstPass ? 'team_dungeon_pass_reward' : 'team_dungeon_first_pass_reward';
    this.rewardNameTxt.text = isFree
      ? Msg.getPHE(title)
      : Msg.getPHE('team_dungeon_open_condition', gradeAndLevel(data.grade, data.lv));
    // Before the first victory, the cell shows the first-pass drops even if no entries remain.
    // Afterwards it shows the experience item, which does depend on them.
    this.itemList.collection = data.isFirstPass ? this.#usual : data.firstDropItemArr;
  }

  /** Rewards for victories after the first one. Empty if the player can't get more rewards today. */
  get #usual(): ItemLike[] {
    const { expItem } = this.data ?? {};
    return expItem && TeamDungeonCon.in?.remainingTimes ? [expItem] : [];
  }

  protected override removeUI(): void {
    // The figure slot belongs to this cell, so the cell has to release it when its UI is removed.
    this.#figure.dispose();
  }
}

export interface TeamDungeonRoomItem extends PartsOf<typeof TeamDungeonRoomItemSkin> {}

/** Row of a team that the player can join. */
export class TeamDungeonRoomItem extends ItemView<TeamDungeonTeamInfo> {
  static override skin = 'TeamDungeonRoomItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.joinBtn, () => {
      // Reads `data` at the time of the tap, so the request names the team that the row shows now.
      if (this.data) TeamDungeonCon.in?.reqJoinTeam(this.data.dungeonId, this.data.leaderRid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.roomNameTxt.text = data.teamName;
    const progress = Msg.getPHE('common_progress_4', data.memberNum, MAX_MEMBERS);
    this.numTxt.text = Msg.getPHE('team_dungeon_member_num', progress);
  }
}

export interface TeamDungeonPlayerItem extends PartsOf<typeof TeamDungeonPlayerItemSkin> {}

export class TeamDungeonPlayerItem extends ItemView<TeamMember> {
  static override skin = 'TeamDungeonPlayerItemSkin';
  override commands = [Events.rivalKnown];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.kickBtn, () => {
      if (this.data) TeamDungeonCon.in?.reqKickSomeoneOut(this.data.rid);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    const { icon, level, grade, ability, isLeader, isSelf } = data;
    // Members carry a single icon number, which serves as both the icon and the avatar ID.
    this.playerIcon.setHeadIcon(headOf({ icon, avatarId: icon }));
    this.playerNameTxt.text = data.name;
    this.lvTxt.text = Msg.getPHE('common_level_desc_const') + gradeAndLevel(grade, level);
    this.powerTxt.text = Msg.getPHE('common_ability_desc', ability);
    show(this.leaderMarkGrp, isLeader);
    // Visible only to the leader, and not in the leader's own row. `reqKickSomeoneOut` tests the
    // leadership again before it sends the request.
    show(this.kickBtn, !!TeamDungeonCon.in?.isLeader && !isSelf);
  }
}

// Lists name their cell class as a string in `itemRenderer`, so these names must match the ones
// used in the skins and in `updateRoomOrPlayerList`.
classes.register('TeamDungeonStageItemView', TeamDungeonStageItemView);
classes.register('TeamDungeonRoomItem', TeamDungeonRoomItem);
classes.register('TeamDungeonPlayerItem', TeamDungeonPlayerItem);
