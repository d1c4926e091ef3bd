/*
 * Shows the apprentice's side of a mentorship: the master, the tasks, the rewards and the buttons
 * to graduate. The page keeps no data of its own, but reads it from `FateCon` and `Player`
 * whenever it draws. `update` fills everything, while `command` redraws only the part that an
 * event concerns. Each task goes to a row, whose button follows the task's link.
 */
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { FateCon, Red } from '../marriage/FateCon';
import { Practice, showOnline, showPerson } from './common';
import { Graduation } from './FateMentors';
import type { MentorTaskInfo } from './records';
import type { FateMentorMasterItemSkin1, FateMentorMasterViewSkin } from './skins';

export interface FateMentorMasterView extends PartsOf<typeof FateMentorMasterViewSkin> {}

/** Page with the player's master, the player's tasks as an apprentice, and the buttons to graduate. */
export class FateMentorMasterView extends StackViewBase {
  static override skin = 'FateMentorMasterViewSkin';
  /**
   * `command` treats three of these events alike and redraws the master. An event that is added
   * here does the same, unless `command` gets a branch for it.
   */
  override commands = [
    Events.masterKnown,
    Events.masterExpChanged,
    Events.mentorTaskChanged,
    Events.masterInfoChanged,
    Events.mentorPresence,
  ];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sendBtn, () => FateCon.in?.sendBaiShiMsg());
    this.onTap(this.practiceBtn, () =>
      UI.in.openUI('FateMentorPracticeWindowView', { type: Practice.COLLECT }),
    );
    this.onTap(this.perfectBtn, () => FateCon.in?.leaveMaster(Graduation.PERFECT));
    this.onTap(this.commonBtn, () => FateCon.in?.leaveMaster(Graduation.COMMON));
    this.bindItem(this.practiceBtn, Red.MASTER_EXP);
    this.bindItem(this.commonBtn, Red.LEAVE_MASTER);
  }

  /**
   * The reward lists are filled only here, as `command` doesn't touch them.
   */
  override update(): void {
    this.rewardList1.collection = FateCon.in?.perfectLeaveRewards;
    this.rewardList2.collection = FateCon.in?.commonLeaveRewards;
    this.#showMaster();
    this.#showTasks();
  }

  /**
   * `rid` matters only for `mentorPresence`. The last branch compares it with the master's, so the
   * presence of another player changes nothing here.
   */
  override command(...[code, rid]: Heard<this>): void {
    const master = FateCon.in?.masterInfo;
    if (code === Events.mentorTaskChanged) this.#showTasks();
    else if (code !== Events.mentorPresence) this.#showMaster();
    else if (master && master.rid === rid) showOnline(this.onlineTxt, master);
  }

  /**
   * The order of the checks decides. With a master and a `masterExp` of 12000 the state is
   * `haveMaster`, but as soon as the player can graduate it is `graduate`, whatever experience is
   * waiting.
   */
  #stateOf(masterRid: number, masterExp: number): string {
    if (!masterRid) return 'noMaster';
    if (FateCon.in?.canLeaveMaster()) return 'graduate';
    return masterExp > 0 ? 'haveMaster' : 'masterCountdown';
  }

  /**
   * The state depends on `masterRid`, not on `masterInfo`. If there is no record of the master,
   * the name, level and icon keep their earlier content.
   */
  #showMaster(): void {
    const con = FateCon.in;
    const player = Player.in;
    if (!con || !player) return;
    const { masterRid, masterExp } = player;
    this.currentState = this.#stateOf(masterRid, masterExp);
    if (con.masterInfo) showPerson(this, con.masterInfo);
    this.expTxt.text = CurrencyConstD.formatMoney(masterExp);
    this.dayTxt.text = Msg.getPHE('get_day', con.leaveTimeDay(con.leaveMasterTime));
    show(this.practiceBtn, masterExp > 0);
  }

  #showTasks(): void {
    this.taskList.collection = FateCon.in?.taskList;
  }
}

export interface FateMentorMasterItem extends PartsOf<typeof FateMentorMasterItemSkin1> {}

/** Row with a task that the player has as an apprentice. */
export class FateMentorMasterItem extends ItemView<MentorTaskInfo | undefined> {
  static override skin = 'FateMentorMasterItemSkin1';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the time of the tap, so a row that has been given another task opens the
    // link of that task.
    this.onTap(this.goBtn, () => {
      if (this.data) LinkUtils.openTypeLink(this.data.linkType, this.data.linkProcess);
    });
  }

  /**
   * The status, not the count, chooses between the text and the button, and statuses 1 and 2 both
   * count as finished. An open task with `num` 1 and `condValue` 2 shows "1/2" and the button.
   */
  override update(): void {
    const { data } = this;
    if (!data) return;
    this.descTxt.text = data.name;
    this.item.data = data.tudiReward;
    this.totalTxt.text = `${data.num}/${data.condValue}`;
    show(this.finishTxt, data.isFinished);
    show(this.goBtn, !data.isFinished);
  }
}

classes.register('FateMentorMasterView', FateMentorMasterView);
classes.register('FateMentorMasterItem', FateMentorMasterItem);
