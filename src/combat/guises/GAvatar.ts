/*
 * Keeps an avatar's body, weapon and titles in step with the state of its owner. Pictures for body
 * and weapon are chosen by the owner's fashion and weapon IDs, or by configured defaults if an ID
 * is 0. They go through two separate loaders, whose callbacks check the owner before they apply
 * the result. Actions, directions and frames are passed to the weapon alongside the body, except
 * while `owner.isTrans` is set. `transBody` needs that flag to be up to date already, because both
 * the weapon's visibility and the body's URL are derived from it.
 */
import { Data } from '#data/Data';
import { classes, isA } from '#platform/core/classes';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import { Player } from '#player/Player';
import { VipManager } from '#player/vip/VipManager';
import type { Avatar } from '../units/Avatar';
import { GHero } from './GHero';
import { type Ornament, showOrnament, titleOrnament, Upgrade, upgradeOrnament, wornTitle } from './GUnit';
import { fashion, fashionOf, heroOutfit, type Outfit, OutfitLoader } from './Outfit';

/** ID in EffectResData of the effect at the start of a transformation. */
const TRANS_EFFECT = 3;

/**
 * Displays an avatar. The weapon is a separate animation. During a transformation, a different body is shown
 * without the weapon.
 */
export class GAvatar extends GHero {
  declare owner: Avatar | undefined;
  readonly weapon = new MmeRender();
  /** VIP title. Only the avatar of the player on this device shows it. */
  readonly vipEffect = new MmeRender();
  readonly #weaponLoader = new OutfitLoader();
  readonly #fashionLoader = new OutfitLoader();

  protected override preInitialize(): void {
    super.preInitialize();
    this.weapon.needPreloadTexture = true;
    // The height of the worn title depends on a reference point of the VIP title, so the layout is
    // repeated when the resources of the VIP title are ready.
    this.vipEffect.addListener(RenderEvent.RES_READY, this.updateUIPosition, this);
  }

  protected override initialize(): void {
    super.initialize();
    this.contentLayer.addChild(this.vipEffect);
    this.bodyContainer.addChild(this.weapon);
    this.weapon.visible = true;
  }

  override create(): void {
    super.create();
    this.updateVipEffect();
    this.updateWeapon();
  }

  protected override onDestroy(): void {
    // The callbacks of the loaders put pictures into the weapon and the body, so the loaders go
    // before the things they fill.
    this.#weaponLoader.destroy();
    this.#fashionLoader.destroy();
    this.weapon.unload();
    this.vipEffect.unload();
    super.onDestroy();
  }

  // Body and weapon

  override renderAction(): void {
    // Advances the weapon before the body. The end of the body's action starts the next action for both, and
    // the weapon must not skip the first frame of this action.
    if (!this.owner?.isTrans && this.weapon.isResComplete) this.weapon.manualEnterFrame();
    super.renderAction();
    if (this.vipEffect.url) this.vipEffect.manualEnterFrame();
  }

  override playAction(...values: Parameters<GHero['playAction']>): void {
    super.playAction(...values);
    const [action, direction, loop = false] = values;
    if (!this.owner?.isTrans) this.weapon.gotoAction(action, direction, 0, loop);
  }

  override updateDirection(direction: number): void {
    super.updateDirection(direction);
    if (!this.owner?.isTrans) this.weapon.updateDirction(direction);
  }

  override changeWeapon(): void {
    if (!this.owner?.isDead) this.updateWeapon();
  }

  updateWeapon(): void {
    const { weaponId = 0, avatarId, avatarCfg } = this.owner ?? {};
    const outfit = weaponId ? fashionOf(weaponId, avatarId) : fashion(avatarCfg?.weapon);
    this.#weaponLoader.load(outfit, this.weapon.url, () => this.#takeWeapon(outfit.url));
  }

  /**
   * Lets the new weapon join the body's current action instead of starting it again: if the body
   * is at frame 7 of a looping action, the weapon is loaded at frame 7 of the same action, also
   * looping. Without a body animation, it loops `C_idle` from frame 0.
   */
  #takeWeapon(url: string): void {
    const { owner, body } = this;
    if (!owner || !body || owner.isDead) return;
    const { unitRender: render } = body;
    const action = render?.getCurActionName() || 'C_idle';
    const loops = render?.getLoop() ?? true;
    this.weapon.load(url, action, owner.direction, render?.curFrame ?? 0, loops, true);
  }

  #outfit(): Outfit {
    const { fashionId = 0, avatarId, heroResCfg } = this.owner ?? {};
    return fashionId ? fashionOf(fashionId, avatarId) : heroOutfit(heroResCfg?.res);
  }

  /**
   * A transformation has two sources: `transFashionId` wins if it is set, otherwise the hero that
   * belongs to `transId` supplies the outfit.
   */
  protected override bodyUrl(): string {
    const { owner } = this;
    if (!owner?.isTrans) return this.#outfit().url;
    if (owner.transFashionId) return fashionOf(owner.transFashionId).url;
    const hero = Data.getItem('HeroData', Data.getTransHeroId(owner.transId));
    return heroOutfit(hero?.heroResCfg.res).url;
  }

  override changeFashion(): void {
    // Checked before the load and again in the callback, because a transformation or death in
    // between must not be overwritten by the normal outfit. A fashion skipped during a
    // transformation isn't lost, since `bodyUrl` reads the current fashion ID afterwards.
    const canChange = () => !!this.body && !!this.owner && !this.owner.isTrans && !this.owner.isDead;
    const outfit = this.#outfit();
    if (!canChange()) return;
    this.#fashionLoader.load(outfit, this.body?.unitRender?.url, () => {
      if (canChange()) this.changeOutfit(this.body?.unitRender, outfit.url);
    });
  }

  /**
   * Returns true only if the body was created again. The effect and the weapon's visibility are
   * updated even when the result is false.
   */
  override transBody(starting: boolean): boolean {
    if (starting) this.playOnce(TRANS_EFFECT, this.effectVisible);
    this.weapon.visible = !this.owner?.isTrans;
    // The avatar may have changed its direction while the weapon was hidden.
    if (this.owner && this.weapon.visible) this.weapon.updateDirction(this.owner.direction);
    const url = this.bodyUrl();
    if (!url || !this.body?.unitRender || this.body.unitRender.url === url) return false;
    this.createBody();
    return true;
  }

  // Titles and halo

  protected override halo(): Ornament | undefined {
    return upgradeOrnament(Upgrade.AVATAR_HALO, this.owner?.ghImgId, this.owner?.ghLevel);
  }

  protected override title(): Ornament | undefined {
    return this.owner && titleOrnament(wornTitle(this.owner));
  }

  override updateVipEffect(): void {
    const { owner } = this;
    if (!owner?.hold || isA(owner.scene, 'PlotRoom')) return;
    const player = Player.in;
    // Without a player or a known stage, the row for stage 0 is requested.
    const stage = player?.stageHelp?.getCurrentStage(player.maxRoundId) ?? 0;
    const row = VipManager.instance?.getVipTitleItem(stage);
    const action = player?.rechargeIngotTotal ? row?.titlePic : row?.titlePic1;
    showOrnament(this.vipEffect, row && { res: row.titleUrl, action: action ?? '' });
  }

  /** Places the VIP title above the head, and the worn title above the VIP title. */
  override updateUIPosition(): void {
    super.updateUIPosition();
    const { x, y } = this.getRefPoint('D_HPSite');
    // Smaller y is higher on the screen. With a head point at y = -120, the VIP title is placed at
    // -130; if its own reference point is at -30, the worn title goes to -160. Without a VIP
    // title, the worn title takes -130 itself.
    let height = y - 10;
    if (this.vipEffect.url) {
      this.vipEffect.position.set(x, height);
      height += this.vipEffect.getRefPoint('D_HPSite').y;
    }
    this.titleEffect.position.set(x, height);
    this.placeBubble();
  }
}

classes.register('com.GAvatar', GAvatar);
