/*
 * Shows whether the player's avatar has a transformation and how long its cooldown still runs.
 * `update` reads the avatar from the scene, switches between the locked and the unlocked group,
 * and then refreshes the cooldown. `command` picks the smallest reaction to an event: the cooldown
 * alone, a single effect, or a full update.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Heard } from '#platform/core/heard';
import type { Component } from '#platform/kit/Component';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Group } from '#platform/kit/Group';
import type { Image } from '#platform/kit/Image';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { CoolDown } from '../battle/CoolDown';

const LOCKED_PICTURE = 'h_nielongshen';

/**
 * Button that transforms the player's avatar, with the remaining cooldown. The skin that contains this view
 * also defines the parts of this view.
 */
export class HomeTransItem extends View {
  /**
   * `declare` gives only the types and creates no fields. Ordinary field declarations could reset
   * parts that are already assigned to undefined.
   */
  declare readonly cdItem: Component;
  declare readonly cdTxt: GlyphLabel;
  declare readonly cdIcon: Image;
  declare readonly lockGroup: Group;
  declare readonly unlockGroup: Group;
  declare readonly heroIcon: Image;
  declare readonly effect: Group;
  #coolDown: CoolDown | undefined;
  readonly #used = new EffectSlot();
  override commands = [
    Events.transformWaitChanged,
    Events.transformKindChanged,
    Events.transformed,
    Events.functionOpened,
    Events.avatarEntered,
    Events.avatarLeft,
  ];

  protected override initUI(): void {
    this.#coolDown = new CoolDown(this, 1);
  }

  protected override addUI(): void {
    super.addUI();
    // A control can have only one name. `HomeSkillView` already names the whole button, so this name belongs
    // to the icon.
    this.regUI(this.heroIcon, 'ZJM-BSJN');
  }

  override update(): void {
    // A missing avatar and an avatar without a transformation both give 0, which means locked.
    const transId = SceneManager.in.getPlayerAvatar()?.transId || 0;
    this.lockGroup.visible = !transId;
    this.unlockGroup.visible = transId > 0;
    const { heroResCfg } = Data.getItem('HeroData', Data.getTransHeroId(transId)) ?? {};
    this.updateImage(this.heroIcon, transId ? ConstD.getBattleHeadById(heroResCfg?.header) : LOCKED_PICTURE);
    if (!transId) this.#used.dispose();
    this.#showCoolDown();
  }

  #showCoolDown(): void {
    const avatar = SceneManager.in.getPlayerAvatar();
    const row = avatar?.transId ? Data.getItem('WarSpirit', avatar.transId) : undefined;
    if (!avatar || !row) {
      this.#coolDown?.end();
      return;
    }
    // The property is multiplied by 1000 to match the unit of `cd`. For example, a `cd` of 30000
    // and a `soulCd` of 5 give 25000. The lower limit of 0 prevents a negative duration if the
    // reduction is larger than `cd`.
    const total = Math.max(0, (row.cd ?? 0) - 1000 * avatar.props.gv('soulCd'));
    // `show` gets the full length and the end time, so the remaining `transCd` is added to the
    // current engine time.
    this.#coolDown?.show(total, engineTime() + avatar.transCd);
  }

  override command(...[code, data]: Heard<this>): void {
    // `functionOpened` leads to an update only for the feature `WAR_SPIRITS`. The events that no
    // branch names, such as `avatarEntered`, always lead to a full update.
    if (code === Events.transformWaitChanged) this.#showCoolDown();
    else if (code === Events.transformed) {
      this.#used.playOnce(this.effect, ConstD.getSkillEffectUrl('jinengkuang'), 'jinengkuang_fankui');
    } else if (code !== Events.functionOpened || data.id === Feature.WAR_SPIRITS) this.update();
  }

  protected override removeUI(): void {
    this.#coolDown?.dispose();
    this.#used.dispose();
  }
}

classes.register('HomeTransItem', HomeTransItem);
