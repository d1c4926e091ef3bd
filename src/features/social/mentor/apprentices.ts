/*
 * Shows the player's apprentices in two places, and the tasks of the one whose tab is selected.
 * All of it comes from `FateCon.in.apprenticeList`, and the position in this list links places,
 * tabs, labels and red points. The page hears of changes to the list and the tasks, while each
 * place hears of sent experience and of logins. A tap on a free place only dispatches
 * `apprenticeWanted`, and `FateMentorStackView` then selects the invitations.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { UISound } from '#ui/UISound';
import { show } from '#ui/widgets/show';
import { FateCon, Red } from '../marriage/FateCon';
import { Practice, showPerson } from './common';
import type { ApprenticeInfo, MentorTaskInfo } from './records';
import type {
  FateMentorApprenticeItemSkin2,
  FateMentorApprenticePlaceSkin,
  FateMentorApprenticeViewSkin,
} from './skins';

/**
 * Names of states in the skin of a place, so they have to match the skin.
 */
const TAKEN = '1';
const FREE = '2';

export interface FateMentorApprenticeView extends PartsOf<typeof FateMentorApprenticeViewSkin> {}

/** Page with up to two apprentices, and the tasks of the selected one. */
export class FateMentorApprenticeView extends StackViewBase {
  static override skin = 'FateMentorApprenticeViewSkin';
  override commands = [Events.apprenticeTasksChanged, Events.apprenticesChanged];

  /**
   * These texts belong to the places and not to the apprentices, so setting them once is enough.
   */
  protected override initUI(): void {
    this.firstApprentice.updateDesc('fate_big_disciple_desc');
    this.secondApprentice.updateDesc('fate_small_disciple_desc');
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onProperty(this.tabBar, 'selectedIndex', this.#showTasks);
    // `removeUI` leaves the index at -1, so this is a change on each opening. The listener has to
    // be there before it.
    this.tabBar.selectedIndex = 0;
  }

  override update(): void {
    this.rewardList1.collection = FateCon.in?.perfectShiFuLeaveRewards;
    this.rewardList2.collection = FateCon.in?.commonShiFuLeaveRewards;
    this.#showPlaces();
    this.#showTasks();
  }

  override command(...[code]: Heard<this>): void {
    // A change of tasks leaves the places as they are. The tasks are drawn again in both cases,
    // whichever apprentice the event is about.
    if (code === Events.apprenticesChanged) this.#showPlaces();
    this.#showTasks();
  }

  /**
   * With one apprentice, `second` is `undefined`, and its place shows as free.
   */
  #showPlaces(): void {
    const [first, second] = FateCon.in?.apprenticeList ?? [];
    this.firstApprentice.data = first;
    this.secondApprentice.data = second;
  }

  /**
   * A tab without an apprentice, or index -1, gives the state `unGraduate` and an empty list.
   */
  #showTasks(): void {
    const apprentice = FateCon.in?.apprenticeList[this.tabBar.selectedIndex];
    this.currentState = apprentice?.canLeaveMaster ? 'graduate' : 'unGraduate';
    this.itemList.collection = apprentice?.taskList ?? [];
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
  }
}

export interface FateMentorApprenticeItem extends PartsOf<typeof FateMentorApprenticePlaceSkin> {}

/** Shows an apprentice, or a free place for one. */
export class FateMentorApprenticeItem extends ItemView<ApprenticeInfo | undefined> {
  override commands = [Events.apprenticeExpSent, Events.mentorPresence];
  #description = '';

  /** Sets the text that a free place shows. `key` is the message ID. */
  updateDesc(key: string): void {
    this.#description = Msg.getPHE(key);
    // Before the place is ready, the text is only stored, and `update` writes it later.
    if (this.isReady) this.descTxt.text = this.#description;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sendBtn, () => App.dispatch(Events.apprenticeWanted));
    this.onTap(this.forceBtn, () => this.#withRid(rid => FateCon.in?.kickoutAprentice(rid)));
    this.onTap(this.practiceBtn, () =>
      this.#withRid(rid => UI.in.openUI('FateMentorPracticeWindowView', { type: Practice.TEACH, rid })),
    );
  }

  /**
   * Takes the ID at the time of the tap, and does nothing for a free place or the ID 0.
   */
  #withRid(action: (rid: number) => unknown): void {
    if (this.data?.rid) action(this.data.rid);
  }

  override update(): void {
    const { data } = this;
    this.currentState = data ? TAKEN : FREE;
    this.descTxt.text = this.#description;
    if (!data) return;
    showPerson(this, data);
    // Compares objects, not IDs. A full sync creates new objects, so an old one gives -1 and hides
    // both labels until `#showPlaces` sets the new one.
    const place = FateCon.in?.apprenticeList.indexOf(data) ?? -1;
    show(this.firstApprenticeTxt, place === 0);
    show(this.secondApprenticeTxt, place === 1);
    this.bindItem(this.practiceBtn, Red.SEND_EXP, [place]);
    this.#showButton(data);
  }

  override command(...[code, rid]: Heard<this>): void {
    // Sent experience updates every place, whoever got it. A login or logout only concerns the
    // place with this ID.
    if (code === Events.apprenticeExpSent || rid === this.data?.rid) this.update();
  }

  /**
   * Shows one of four things: the button to dismiss the apprentice, a label if the apprentice can graduate,
   * the button to teach, or the remaining days.
   */
  #showButton(apprentice: ApprenticeInfo): void {
    // Rounded up and never below 0: a single remaining second still counts as one day.
    const days = FateCon.in?.leaveTimeDay(apprentice.leaveMasterTime) ?? 0;
    const { canForceLeaveMaster, canLeaveMaster, sendExp } = apprentice;
    // The order is the priority, and the last entry is always possible, so `find` has a result.
    // With 3 days left and experience already sent, the first three fail unless a flag is set, and
    // the days appear.
    const parts = [
      [this.forceBtn, canForceLeaveMaster],
      [this.markImg, canLeaveMaster],
      [this.practiceBtn, days > 0 && sendExp <= 0],
      [this.waitGrp, true],
    ] as const;
    const shown = parts.find(([, isPossible]) => isPossible);
    // Also hides the other parts, since an earlier update may have shown one of them.
    for (const part of parts) show(part[0], part === shown);
    this.dayTxt1.text = Msg.getPHE('get_day', days);
  }
}

export interface FateMentorApprenticeTaskItem extends PartsOf<typeof FateMentorApprenticeItemSkin2> {}

/** Row with a task of an apprentice, and the reward that the master gets for it. */
export class FateMentorApprenticeTaskItem extends ItemView<MentorTaskInfo | undefined> {
  static override skin = 'FateMentorApprenticeItemSkin2';

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.descTxt.text = data.name;
    // Shows just the first item of the reward; without items, the slot gets `undefined`.
    this.item.data = data.masterDropItems[0];
    show(this.finishTxt, data.isFinished);
    show(this.noFinishTxt, !data.isFinished);
  }
}

classes.register('FateMentorApprenticeView', FateMentorApprenticeView);
classes.register('FateMentorApprenticeItem', FateMentorApprenticeItem);
classes.register('FateMentorApprenticeTaskItem', FateMentorApprenticeTaskItem);
