import type { ContainerChild } from 'pixi.js';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { MmeRender } from '#platform/engine/animation/MmeRender';
import { Player } from '#player/Player';
import type { CityAgent } from '#scene/agents/CityAgent';
import { AvatarCollectionView, ThreeCollectionView } from '../widgets/UnitCollectionView';
import { YELLOW } from './CUnit';
import { type Ornament, showOrnament, titleOrnament, Upgrade, upgradeOrnament, wornTitle } from './GUnit';
import { PlayerGuise } from './PlayerGuise';

const WHITE = 0xffffff;
const RED = 0xc00c0c;

/** Progress bars by the name of their skin. */
const PROGRESS_BARS: Readonly<Record<string, new () => AvatarCollectionView>> = {
  AvatarCollectionSkin: AvatarCollectionView,
  ThreeCollectionSkin: ThreeCollectionView,
};

/**
 * Displays a player in a city. The colour of the name and the kind of the health bar are different for the
 * player on this device, for members of the same guild, and for all others.
 */
export class GAgent extends PlayerGuise {
  declare owner: CityAgent | undefined;
  readonly haloEffect = new MmeRender();
  /** Progress bar that is shown while the player collects something. Created when it is first needed. */
  collectionUI: AvatarCollectionView | undefined;

  get collectionSkinName(): string {
    return 'AvatarCollectionSkin';
  }

  /**
   * Whether the displayed player and the player on this device are in the same guild, or both have no guild.
   */
  protected get isComrade(): boolean {
    return (this.owner?.partyName ?? '') === (Player.in?.partyName ?? '');
  }

  override get hpSkinName(): string {
    if (this.owner?.hold) return 'HeroHpBarSkin';
    return this.isComrade ? 'GuildHpBarSkin' : 'MonsterHpBarSkin';
  }

  protected override updateNameStyle(): void {
    const others = this.isComrade ? YELLOW : RED;
    this.nameTxt.textColor = this.owner?.hold ? WHITE : others;
  }

  protected override updateBeAttack(): void {
    const { scene, hold } = this.owner!;
    this.setSelectable(!!scene && !hold && (this.isComrade ? scene.canAttackParty : scene.canAttackOther));
  }

  protected override behindBody(): readonly ContainerChild[] {
    return [this.haloEffect];
  }

  override create(): void {
    super.create();
    this.updateHaloEffect();
  }

  protected override onDestroy(): void {
    this.collectionUI?.removeFromParent();
    this.collectionUI?.destroy();
    ObjectPool.push(this.collectionUI);
    this.collectionUI = undefined;
    super.onDestroy();
  }

  protected override renders(): readonly MmeRender[] {
    return [this.haloEffect, ...super.renders()];
  }

  override onGuiseReady(): void {
    super.onGuiseReady();
    this.onCollectionChange();
  }

  override show(): void {
    const { owner } = this;
    if (!owner?.scene) return;
    this.visible = !owner.isDead && (owner.hold || owner.scene.isShowOther);
    this.onSelectedChange();
  }

  // Health bar, halo and title

  override updateHp(): void {
    this.hpBar.updateCityAgentHp();
  }

  override showHp(): void {
    this.hpBar.visible = !!this.owner?.scene?.keepHp;
  }

  updateHaloEffect(): void {
    const { owner } = this;
    if (owner?.isShowHalo)
      showOrnament(this.haloEffect, upgradeOrnament(Upgrade.AVATAR_HALO, owner.ghImgId, owner.ghLevel));
  }

  protected override title(): Ornament | undefined {
    const titleId = this.owner && wornTitle(this.owner);
    return titleId ? titleOrnament(titleId) : undefined;
  }

  // Collecting

  onCollectionChange(): void {
    const isMining = !!this.owner?.isMining;
    if (isMining && !this.collectionUI) {
      this.collectionUI = ObjectPool.pop(PROGRESS_BARS[this.collectionSkinName]);
      this.collectionUI.initOwner(this.owner!);
      this.markLayer?.addChild(this.collectionUI);
    }
    if (this.collectionUI) this.collectionUI.visible = isMining;
    this.updateCollectionPos();
    this.updateCollectionProgress();
  }

  updateCollectionProgress(): void {
    this.collectionUI?.updateProgress();
  }

  override updateXY(x: number, y: number, z: number): void {
    super.updateXY(x, y, z);
    this.updateCollectionPos();
  }

  protected updateCollectionPos(): void {
    const { owner, collectionUI } = this;
    if (!owner || !collectionUI?.visible) return;
    collectionUI.position.set(owner.x - 42, owner.y + this.getRefPoint('D_HPSite').y / 2 - 15);
  }
}

classes.register('com.GAgent', GAgent);
