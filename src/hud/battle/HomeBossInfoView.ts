import type { Monster } from '#combat/units/Monster';
import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import { Shape } from '#platform/engine/Shape';
import type { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { GameStatic } from '#ui/GameStatic';
import { BUFF_TIP } from '#ui/Tips';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { HomeBossInfoViewSkin } from './skins';

/** Minimum milliseconds between two updates of the buff. The health changes several times per second. */
const BUFF_INTERVAL = 1000;
/** ID of the boss's buff whose level is shown, by the class name of the room. */
const BUFFS = { LinkBossRoom: 4, WorldRoom: 6 } as const;

/** Lowest quality of a boss whose portrait has its own frame. */
const FRAMED_QUALITY = 3;
/** Milliseconds in which the health bar shrinks to a new value. */
const SLIDE = 600;
/**
 * Additional milliseconds for the trail of the health bar, for each layer of the bar. The trail shows the
 * previous health and shrinks more slowly than the bar.
 */
const TRAIL = 1800;
/** Number of pictures for the layers between the first and the last one. They repeat. */
const MIDDLE_LAYERS = 5;

/**
 * Returns the pictures of the health bar's layers, separated by commas. The boss loses the last layer first.
 */
function layerPictures(count: number): string {
  const lostFirst = Array.from({ length: count - 1 }, (_, index) =>
    index ? `boss_hp_bar_${((index - 1) % MIDDLE_LAYERS) + 2}` : 'boss_hp_bar_1',
  );
  return ['boss_hp_bar_7', ...lostFirst.reverse()].join();
}

/** Masks the picture with a circle. */
function cutRound(picture: Image): void {
  const half = picture.ownWidth / 2;
  const circle = new Shape();
  circle.circle(half, half, half).fill(0xffffff);
  picture.parent!.addChild(circle);
  picture.mask = circle;
}

export interface HomeBossInfoView extends PartsOf<typeof HomeBossInfoViewSkin> {}

/** Shows the name and the health of the current boss, and the time until its rage. */
export class HomeBossInfoView extends View {
  static override skin = 'HomeBossInfoViewSkin';
  /** Entity ID and maximum health of the boss for which the layers of the health bar were created. */
  #built = { eid: 0, maximum: 0 };
  #buffTime = Number.NEGATIVE_INFINITY;
  readonly #rage = new EffectSlot();
  override commands = [Events.fightHealthChanged, Events.bossRageChanged];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    const { hpBar } = this;
    cutRound(this.bossIcon);
    hpBar.slideDirection = 'd';
    hpBar.labelFunction = (value, maximum) =>
      [value, maximum].map(amount => CurrencyConstD.formatMoney(Math.ceil(amount))).join('/');
    hpBar.thumbFadeSrcStr = 'boss_hp_bg_2';
    hpBar.thumbNumFunction = layer => (layer > 1 ? `X${layer}` : '');
  }

  get #boss(): Monster | undefined {
    const target = GameStatic.bossInfo?.target;
    return target?.$isRemoved ? undefined : target;
  }

  override command(...[code, data]: Heard<this>): void {
    const boss = this.#boss;
    if (code === Events.bossRageChanged) this.#showRage();
    else if (boss && (!data || data.eid === boss.$eid)) {
      this.#showBuff(boss);
      this.updateBossHp(boss);
    }
  }

  override update(): void {
    this.updateBossInfo();
    this.updateBarStyle();
  }

  /** Does nothing. Extensions can override this method to change the health bar. */
  protected updateBarStyle(): void {}

  updateBossInfo(): void {
    this.bossInfoGroup.visible = !!GameStatic.bossInfo?.isShow;
    this.#showRage();
    const boss = this.#boss;
    if (!boss) return;
    const { heroCfg, heroResCfg, color, level } = boss;
    this.bossLv.text = Msg.getPHE('round_boss_lv_desc', level);
    this.bossName.markup = ColorUtils.getTextByQuality(heroCfg?.name ?? '', color);
    this.propGrp.visible = !!heroCfg?.element;
    this.updateImage(this.propImg, ConstD.getElementUrl(heroCfg?.element ?? 0));
    this.updateImage(this.bossIcon, ConstD.getHomeBossIconUrl(heroResCfg?.bhHeadIcon));
    this.updateImage(
      this.quality,
      color >= FRAMED_QUALITY ? ConstD.getCommonImg(`boss_quality_${color}`) : 'bg_head_icon_6',
    );
    if (boss.isClient) this.addCycle(1000, this.#showRage);
    this.updateBossHp(boss);
    this.#showBuff(boss);
  }

  #showRage(): void {
    const boss = this.#boss;
    const { effect, rageTxt, rageGroup } = this;
    const counts = !!boss?.rageCd && !!boss.scene;
    const isRaging = counts && boss.isRageing;
    const isWaiting = counts && !isRaging;
    this.#rage.show(effect, ConstD.getUIEffect('kuanghua/'), isRaging ? 'kuanghua' : undefined);
    rageGroup.visible = isWaiting;
    if (isWaiting) rageTxt.markup = Msg.getPHE('fight_boss_rage_msg', Math.ceil(boss.rageTime / 1000));
    else {
      rageTxt.text = '';
      this.removeTask(this.hashCode);
    }
  }

  #showBuff(boss: Monster): void {
    const now = engineTime();
    if (now - this.#buffTime < BUFF_INTERVAL) return;
    this.#buffTime = now;
    const room = SceneManager.in.room;
    const kind = (Object.keys(BUFFS) as (keyof typeof BUFFS)[]).find(name => isA(room, name));
    const buff = kind && boss.buff?.getBuff(BUFFS[kind]);
    this.buffGrp.visible = !!buff;
    this.buffLvTxt.text = buff ? buff.grade : '';
    if (buff) this.attachTip(this.buffGrp, BUFF_TIP, buff);
    else this.detachTip(this.buffGrp);
  }

  updateBossHp(boss: Monster): void {
    const { hpBar } = this;
    const maximum = boss.props.gv('maxHp');
    const hp = boss.props.gv('hp');
    if (boss.$eid !== this.#built.eid || maximum !== this.#built.maximum) {
      this.#built = { eid: boss.$eid, maximum };
      // Each layer stands for at least 1 health point.
      const count = Math.max(1, Math.min(ConstD.getBossHpNum(maximum), Math.floor(maximum)));
      hpBar.cutOffValue = Math.floor(maximum / count) || 1;
      hpBar.fadeDelay = TRAIL * count;
      hpBar.thumbSrcStr = layerPictures(count);
    }
    // With this duration, an animation from the full bar to `hp` takes `SLIDE` milliseconds.
    hpBar.slideDuration = hp < maximum ? (SLIDE * maximum) / (maximum - hp) : 0;
    hpBar.maximum = maximum;
    hpBar.value = hp;
  }

  protected override removeUI(): void {
    this.#built = { eid: 0, maximum: 0 };
    this.#buffTime = Number.NEGATIVE_INFINITY;
    this.#rage.dispose();
  }
}

classes.register('HomeBossInfoView', HomeBossInfoView);
