import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { PartsOf } from '#platform/kit/skin';
import { PreType } from '#player/activities/ActivityInfo';
import { NewFunction } from '#player/functions/NewFunction';
import { ItemView } from '#ui/ItemView';
import { LinkUtils } from '#ui/links/LinkUtils';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { showPresses } from '../widgets/pressing';
import type { ActivityIconSkin } from './skins';

/** Activity with the data that its icon needs. */
export interface NoticedActivity {
  readonly id: number;
  readonly funcId: number;
  readonly funcCfg?: {
    readonly icon?: string | number;
    readonly titleRes?: string;
    readonly isShowEffect?: boolean;
  };
  /** Announced event, as a value of `PreType`. */
  readonly preType: number;
  /** End of the announcement in milliseconds of the server's clock. The activity starts one second later. */
  readonly preCycleEndTime: number;
  readonly preLink: number;
  readonly preLinkParam?: string | number;
}

/**
 * `funcId` under which the abyss is announced. Its icon depends on the stage that the player has reached.
 * `Feature.ABYSS` is the dungeon itself.
 */
const ABYSS = 100_060;
const SMALL_SKIN = 'ActivitySmallIconSkin';

/** IDs of the messages with the starting time, by `preType`. */
const TIME_FORMS: Readonly<Record<number, string>> = {
  [PreType.START]: 'activity_hall_pre_time_form_1',
  [PreType.DOUBLE_REWARDS]: 'activity_hall_pre_time_form_2',
};

export interface ActivityNoticeItemView extends PartsOf<typeof ActivityIconSkin> {}

/** Icon that announces an activity and shows its starting time. A tap opens the activity. */
export class ActivityNoticeItemView extends ItemView<NoticedActivity | undefined> {
  static override skin = 'ActivityIconSkin';
  isShowTime = true;
  readonly #glow = new EffectSlot();
  override commands = [Events.maxAbyssDungeonIdChanged];

  constructor() {
    super();
    this.touchChildren = false;
    this.on('visibleChanged', () => {
      if (this.visible && this.isEntered) this.updateIfReady();
    });
  }

  protected override addUI(): void {
    super.addUI();
    showPresses(this);
    this.addL(this, 'tap', this.#openActivity);
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.#showImages(data);
    const [folder, scale] = this.skinName === SMALL_SKIN ? ['guangquan/', 0.5] : ['guangquan02/', 0.6];
    this.effect.scale.set(scale);
    this.#glow.show(this.effect, ConstD.getUIEffect(folder), data.funcCfg?.isShowEffect ? 'idle' : undefined);
    this.#showTime();
  }

  override command(): void {
    if (this.data?.funcId === ABYSS) this.#showImages(this.data);
  }

  protected override removeUI(): void {
    this.#glow.dispose();
  }

  #showImages({ funcId, funcCfg }: NoticedActivity): void {
    let icon = funcCfg?.icon;
    let title = funcCfg?.titleRes;
    if (funcId === ABYSS) {
      icon = use('AbyssCon')?.getResObj()?.icon;
      title = icon && `t_${icon}`;
    }
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(icon ?? '')));
    this.updateImage(this.title, ConstD.getOpenFunctionIcon(title));
  }

  /** Updates the text with the starting time. Called every second until the activity starts. */
  #showTime(): void {
    const { preType = PreType.ALWAYS_OPEN, preCycleEndTime = 0 } = this.data ?? {};
    this.timeGrp.visible = this.isShowTime && preType !== PreType.ALWAYS_OPEN;
    const left = this.timeGrp.visible ? Math.ceil(preCycleEndTime - DateUtils.serverNow) : 0;
    // The first period ends on a full second, so that the text changes in time.
    if (left > 0) this.addCycle(left % SECOND || SECOND, this.#showTime);
    else this.removeTask(this.hashCode);
    this.timeTxt.markup =
      left > 0 ? startText(preType, preCycleEndTime + SECOND) : Msg.getPHE('activity_hall_opening');
  }

  #openActivity(): void {
    const { data } = this;
    if (data && NewFunction.isOpen(data.funcId, true))
      LinkUtils.openTypeLink(data.preLink, data.preLinkParam);
  }
}

function startText(preType: number, start: number): string {
  const date = DateUtils.getRelativeDate(start);
  const form = TIME_FORMS[preType];
  return form ? Msg.getPHE(form, DateUtils.format(date, date.getMinutes() ? 'HH:mm' : 'HH点')) : '';
}

/** Smaller icon of an activity. It is one of the buttons above the bottom menu. */
export class ActivityNoticeItemView2 extends ActivityNoticeItemView {
  static override skin = SMALL_SKIN;
}

classes.register('ActivityNoticeItemView', ActivityNoticeItemView);
classes.register('ActivityNoticeItemView2', ActivityNoticeItemView2);
