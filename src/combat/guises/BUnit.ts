import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { RoleDialogView } from '../widgets/RoleDialogView';
import { HeroHpBar, MonsterHpBar, OtherHpBar, type UnitHpBar } from '../widgets/UnitHpBar';
import { GUnit } from './GUnit';

/** Health bars by the name of their skin. All other names stand for `HeroHpBar`. */
const BARS: Readonly<Record<string, new () => UnitHpBar>> = {
  OtherHpBarSkin: OtherHpBar,
  MonsterHpBarSkin: MonsterHpBar,
};

/**
 * Displays a unit that fights by itself. Adds a health bar, and a speech bubble after the unit has entered.
 */
export class BUnit extends GUnit {
  hpBar: UnitHpBar = undefined!;
  bubble: RoleDialogView | undefined;

  get hpSkinName(): string {
    return 'HeroHpBarSkin';
  }

  protected override initialize(): void {
    super.initialize();
    this.#takeBar();
  }

  #takeBar(): void {
    this.hpBar = ObjectPool.pop(BARS[this.hpSkinName] ?? HeroHpBar);
    this.hpBar.initialize(this.owner!);
    this.contentLayer.addChild(this.hpBar);
  }

  #dropBar(): void {
    this.hpBar.removeFromParent();
    this.hpBar.destroy();
    ObjectPool.push(this.hpBar);
  }

  /**
   * Replaces the health bar, because its kind depends on the player's side. Called when the player has
   * entered the scene.
   */
  override updateSide(): void {
    const { visible, x, y } = this.hpBar;
    this.#dropBar();
    this.#takeBar();
    this.hpBar.visible = visible;
    this.hpBar.position.set(x, y);
    this.updateHp();
  }

  override create(): void {
    super.create();
    this.updateHp();
  }

  protected override onDestroy(): void {
    if (this.bubble) {
      this.bubble.hideDialog();
      this.bubble.removeFromParent();
      ObjectPool.push(this.bubble);
      this.bubble = undefined;
    }
    this.#dropBar();
    super.onDestroy();
  }

  override updateUIPosition(): void {
    super.updateUIPosition();
    this.hpBar.centreAt(this.getRefPoint('D_HPSite'));
    this.placeBubble();
  }

  protected placeBubble(): void {
    const { bubble } = this;
    if (bubble) bubble.position.set(-bubble.width / 2, this.titleEffect.y - 30);
  }

  override showUI(): void {
    super.showUI();
    this.showHp();
  }

  override showHp(): void {
    this.hpBar.visible = true;
  }

  override hideHp(): void {
    this.hpBar.visible = false;
  }

  override updateHp(): void {
    this.hpBar.updateHeroHp();
  }

  override changeHp(change: number): void {
    this.hpBar.changeHeroHp(change);
  }

  /**
   * Shows a random line in the speech bubble. Must not use the scene's random numbers, because this would
   * change the fight.
   */
  override showEnterDialog(): void {
    const { owner } = this;
    const lines = owner?.heroCfg?.enterDialogue;
    const line = lines?.[Math.floor(Math.random() * lines.length)];
    if (!line || owner?.isDead) return;
    if (!this.bubble) {
      this.bubble = ObjectPool.pop(RoleDialogView);
      this.contentLayer.addChild(this.bubble);
    }
    this.bubble.showDialog(line);
    this.placeBubble();
  }
}

classes.register('com.BUnit', BUnit);
