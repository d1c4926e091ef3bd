import { Data } from '#data/Data';
import { Companion } from './Companion';

/** Base class of companions that are only visible while they use their ultimate skill. */
export abstract class Caster extends Companion {
  protected abstract override readonly kind: 'Pet' | 'Peri' | 'Stoic';

  override get hasAoyiSkill(): boolean {
    return true;
  }

  /** The companion stays hidden until its ultimate skill begins. */
  override start(): void {
    this.idle();
  }

  protected override renderAction(dt: number): void {
    if (this.isSkill) super.renderAction(dt);
  }

  override onBeginUseSkill(skillId: number, skillLv: number): void {
    super.onBeginUseSkill(skillId, skillLv);
    if (skillId !== this.aoyiSkillId) return;
    this.setInitialPos(true);
    this.onAppear();
    this.show();
  }

  protected onAppear(): void {}

  override onEndUseSkill(): void {
    this.idle();
    this.hide();
  }

  protected override setInitialPos(isFirst: boolean): void {
    if (isFirst) this.takePlace();
  }

  protected abstract takePlace(): void;

  // Cooldown of the ultimate skill. The player's next companion continues the remaining cooldown.

  get #savedCd() {
    return `last${this.kind}SkillCd` as const;
  }

  /**
   * Level of the ultimate skill when the companion leaves. Needed to calculate which fraction of the cooldown
   * remains.
   */
  protected abstract get savedLevel(): number;

  #fullCd(level: number): number {
    return Data.getSpecialSkillLvItem(this.aoyiSkillId, level).cd ?? 0;
  }

  override saveSkillCd(): void {
    const { agent } = this;
    if (!agent) return;
    const share = this.skill.getCD(this.aoyiSkillId) / this.#fullCd(this.savedLevel);
    agent[this.#savedCd] = Number.isFinite(share) ? share : 0;
  }

  override applySkillCd(): void {
    const { agent, aoyiSkillId } = this;
    const share = agent?.[this.#savedCd] ?? -1;
    if (!agent || share === -1) return;
    agent[this.#savedCd] = -1;
    this.skill.addCD(aoyiSkillId, share * this.#fullCd(this.skill.getSkillLevel(aoyiSkillId)));
  }
}
