/*
 * Shows a short notice each time the component for the overlord seats announces that the overlord
 * is online. The container listens for the event only while it is on the stage, and creates a
 * separate notice for each announcement. A notice rises, stays and fades in one tween, and is then
 * removed. Its check box sets `noMore` on the player's component, which stops later announcements
 * at their source.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { Group } from '#platform/kit/Group';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { bob, stopBob } from '#ui/common/bob';
import { ItemView } from '#ui/ItemView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { Holder } from './OverLordInfo';
import type { OnlineMsgTipsSkin } from './skins';

const WIDTH = 460;
const HEIGHT = 320;
/** Vertical position to which a notice rises. */
const TOP = -300;
const RISE_MS = 1000;
const STAY_MS = 3000;
const FADE_MS = 1000;
const TITLE_SCALE = 1.2;

/** Container for the notices that are shown when the overlord comes online. */
export class OverLordOnlineView extends Group {
  /**
   * Notices that haven't been removed yet. They are kept so that they can be cleared when the
   * container leaves the stage.
   */
  readonly #notices = new Set<OnlineMsgTipView>();

  constructor() {
    super();
    // Lets taps outside the notices pass through.
    this.touchEnabled = false;
    this.width = WIDTH;
    this.height = HEIGHT;
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    App.addL(Events.overlordOnline, this.#announce, this);
  }

  protected override onRemovedFromStage(): void {
    App.removeL(Events.overlordOnline, this.#announce, this);
    // Deleting the current entry of a `Set` during the iteration is allowed, so no copy is needed.
    for (const notice of this.#notices) this.#remove(notice);
    super.onRemovedFromStage();
  }

  #announce(holder: Holder): void {
    const notice = new OnlineMsgTipView();
    notice.data = holder;
    this.#notices.add(notice);
    this.addChild(notice);
    // A notice lasts five seconds in total: one to rise, three at the top and one to fade. The
    // callback at the end takes it out of the container.
    Tween.on(notice)
      .to({ y: TOP }, RISE_MS)
      .wait(STAY_MS)
      .to({ alpha: 0 }, FADE_MS)
      .call(() => this.#remove(notice));
  }

  #remove(notice: OnlineMsgTipView): void {
    // The notice can be removed in the middle of its tween, when the container leaves the stage.
    // Without the stop, the tween would go on with a notice that is no longer shown.
    Tween.stop(notice);
    this.#notices.delete(notice);
    notice.parent?.removeChild(notice);
  }
}

export interface OnlineMsgTipView extends PartsOf<typeof OnlineMsgTipsSkin> {}

/** Notice that the overlord has come online. A check box turns off further notices. */
export class OnlineMsgTipView extends ItemView<Holder> {
  static override skin = 'OnlineMsgTipsSkin';
  readonly #title = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.checkBox, 'change', () => {
      const seats = Player.in?.overLord;
      // The component reads the flag before it dispatches the event, so notices that are already
      // visible stay until their tween ends.
      if (seats) seats.noMore = this.checkBox.selected;
    });
  }

  protected override initUI(): void {
    const { labelDisplay } = this.checkBox;
    if (labelDisplay) {
      labelDisplay.fontSize = 24;
      labelDisplay.textColor = 0xffffff;
    }
  }

  override update(): void {
    if (!this.data) return;
    const { name = '', icon, vipLevel = 0 } = this.data;
    this.desxTxt.text = name;
    this.playerIcon.data = icon;
    this.vipItem.data = vipLevel;
    this.titleEffect.scaleX = this.titleEffect.scaleY = TITLE_SCALE;
    // The title belongs to the first seat and comes from its table row, not from the holder in
    // `data`.
    this.#title.show(this.titleEffect, Player.in?.overLord?.getFirstInfo()?.titleUrl ?? '', 'idle');
    bob(this.titleEffect, 148, 138, Ease.quadInOut);
  }

  protected override removeUI(): void {
    stopBob(this.titleEffect);
    this.#title.dispose();
  }
}

classes.register('OverLordOnlineView', OverLordOnlineView);
classes.register('OnlineMsgTipView', OnlineMsgTipView);
