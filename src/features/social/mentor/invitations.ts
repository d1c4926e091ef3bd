import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import type { Button } from '#platform/kit/Button';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { StackViewBase } from '#ui/StackViewBase';
import { FateCon } from '../marriage/FateCon';
import { Practice } from './common';
import { MentorPlayerInfo } from './records';
import type {
  FateMentorInviteItemSkin1,
  FateMentorInviteItemSkin2,
  FateMentorInviterViewSkin,
  FateMentorPracticeWindowViewSkin,
} from './skins';

export interface FateMentorInviterView extends PartsOf<typeof FateMentorInviterViewSkin> {}

/** Page with invitations. Shows players who are looking for a master, and then masters who have invited the player. */
export class FateMentorInviterView extends StackViewBase {
  static override skin = 'FateMentorInviterViewSkin';
  override commands = [Events.mentorsChanged];

  protected override initUI(): void {
    this.itemList.rendererFor = ({ type }: MentorPlayerInfo) =>
      type === MentorPlayerInfo.SEEKER ? 'FateMentorInviteItem2' : 'FateMentorInviteItem';
  }

  protected override addUI(): void {
    super.addUI();
    FateCon.in?.getBaiShiMsgs();
    FateCon.in?.getReqShouTuList();
  }

  override update(): void {
    this.itemList.collection = FateCon.in?.getRequestMentorList() ?? [];
  }
}

/** Base class of rows with an invitation. A tap on the name opens the window about this player. */
abstract class InviteRow extends ItemView<MentorPlayerInfo | undefined> {
  declare readonly playerNameBtn: Button;

  protected offer(button: Button, action: (rid: number) => unknown): void {
    this.onTap(button, () => {
      if (this.data) action(this.data.rid);
    });
  }

  protected override addUI(): void {
    super.addUI();
    this.offer(this.playerNameBtn, rid => Player.in?.getAnotherPlayerInfo(rid));
  }

  override update(): void {
    if (!this.data) return;
    this.playerNameBtn.label = this.data.name;
  }
}

export interface FateMentorInviteItem extends PartsOf<typeof FateMentorInviteItemSkin1> {}

/** Row of a master who wants to have the player as an apprentice. */
export class FateMentorInviteItem extends InviteRow {
  static override skin = 'FateMentorInviteItemSkin1';

  protected override addUI(): void {
    super.addUI();
    this.offer(this.agreeBtn, rid => FateCon.in?.agreeShouTu(rid));
    this.offer(this.refuseBtn, rid => FateCon.in?.rejectShouTu(rid));
  }
}

export interface FateMentorInviteItem2 extends PartsOf<typeof FateMentorInviteItemSkin2> {}

/** Row of a player who is looking for a master. */
export class FateMentorInviteItem2 extends InviteRow {
  static override skin = 'FateMentorInviteItemSkin2';

  protected override addUI(): void {
    super.addUI();
    this.offer(this.recruitBtn, rid => FateCon.in?.reqShouTu(rid));
  }

  override update(): void {
    super.update();
    if (this.data) this.lvTxt.text = Msg.getPHE('hero_level_lv_txt', this.data.level);
  }
}

interface Params {
  /** One of the values in `Practice`. */
  readonly type: number;
  readonly rid?: number;
}

const WHOLE = 100;
/** Milliseconds until the bar starts to fill. */
const PAUSE = 500;

export interface FateMentorPracticeWindowView extends PartsOf<typeof FateMentorPracticeWindowViewSkin> {}

/**
 * Window with a progress bar. When the bar is full, the experience is sent to the apprentice, or collected from the
 * master.
 */
export class FateMentorPracticeWindowView extends DialogView<Params> {
  static override skin = 'FateMentorPracticeWindowViewSkin';
  override centerOffsetV = -19;
  #start = 0;

  protected override addUI(): void {
    super.addUI();
    this.bar.maximum = WHOLE;
    this.bar.labelFunction = value => `${Math.ceil(value)}%`;
    this.#empty();
  }

  override update(): void {
    if (!this.params) return;
    this.updateImage(this.bg, ConstD.getFateImg('fate_mentor_bg_1'));
    clearTimeout(this.#start);
    if (!this.bar.value) this.#start = this.after(PAUSE, this.#run);
  }

  #run(): void {
    const { params } = this;
    const { type, rid = 0 } = params!;
    this.bar.value = WHOLE;
    // Also runs if the player closes the window in the meantime.
    Functor.delay(() => {
      if (type === Practice.TEACH) FateCon.in?.sendExpToAprentice(rid);
      else FateCon.in?.receiveMasterExp();
      // Doesn't close the window if it was opened again for another apprentice in the meantime.
      if (this.params === params) this.close();
    }, this.bar.slideDuration);
  }

  /** Sets the bar to 0 without an animation. */
  #empty(): void {
    const { slideDuration } = this.bar;
    this.bar.slideDuration = 0;
    this.bar.value = 0;
    this.bar.slideDuration = slideDuration;
  }

  protected override removeUI(): void {
    this.#empty();
  }
}

classes.register('FateMentorInviterView', FateMentorInviterView);
classes.register('FateMentorInviteItem', FateMentorInviteItem);
classes.register('FateMentorInviteItem2', FateMentorInviteItem2);
classes.register('FateMentorPracticeWindowView', FateMentorPracticeWindowView);
