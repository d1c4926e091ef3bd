import { Data } from '#data/Data';
import { Control } from '#data/unitStates';
import { classes, isA, type Of } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Functor } from '#platform/core/Functor';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import type { DisplayObject } from '#platform/engine/displayed';
import { GlyphText } from '#platform/engine/text/GlyphText';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { ResManager } from '#platform/resources/ResManager';
import { Report } from '../constants';
import { ownRid } from '../ownRid';
import type { Room } from '../Room';
import { DAMAGE_FONT, damageText, type FloatStyle } from './damageFont';

type Unit = Of<'BattleRole'>;

const FIRECRACKER = '爆竹';

/**
 * Word and colours for each kind of health change. `own` is the colour for units on the player's side,
 * `other` the colour for all other units. The first entry whose flag is set is used.
 */
const RESULTS: readonly (readonly [flag: number, word: string, own: FloatStyle, other: FloatStyle])[] = [
  [Report.PIERCING, FIRECRACKER, FIRECRACKER, FIRECRACKER],
  [Report.PARRIED, '抗', '红', '黄'],
  [Report.IMMUNE, '免', '红', '黄'],
  [Report.REMOVED, '驱', '红', '黄'],
  [Report.HEAL, '', '绿', '绿'],
  [Report.EXECUTE, '斩', '紫', '紫'],
  [Report.PURSUIT, '追', '红', '蓝'],
  [Report.LIFE_STEAL, '', '绿', '绿'],
  [Report.REFLECTED, '', '红', '白'],
  [Report.FATAL, '致命', '红', '棕'],
  [Report.CRITICAL, '暴', '橙', '黄'],
];
const PLAIN = [0, '', '红', '白'] as const;

/** Milliseconds during which numbers of the same kind are added up. */
const SUM_TIME = 500;
/** Minimum milliseconds between two texts above the same unit. */
const SPACING = 150;
const MAX_WORDS = 3;

const START_SCALE = 1.5;

interface Sum {
  unit: Unit;
  prefix: string;
  amount: number;
  style: FloatStyle;
}

/** Shows words and numbers that float up from the units in a room. */
export class FloatTexts {
  /** Number of words that are currently visible, by the unit's entity ID. */
  readonly _floatProps = new Map<number, number>();
  /**
   * Numbers that will be shown together. The keys are the unit's entity ID, the kind of number, and the word
   * with its colour.
   */
  readonly _floatHps = new Map<number, Map<string, Map<string, Sum>>>();
  _floatHpTime = 0;

  constructor(
    private readonly room: Room,
    private readonly layer: DisplayContainer,
  ) {}

  onBuffAdd(casterEid: number, targetEid: number, buffId: number, level: number): void {
    const caster = this.room.getSpriteByEid(casterEid);
    const target = this.room.getSpriteByEid(targetEid);
    const row = Data.getItem('BuffDataNew', buffId);
    if (!row || !isA(caster, 'Role') || !isA(target, 'BattleRole')) return;
    if (row.addState?.includes(Control.WUDI)) this.#word(target, '敌', '黄');
    if (!caster.hold && !target.hold) return;
    for (const { attribute, value } of row.added ?? []) {
      const amount = value?.[level - 1] || value?.at(-1) || 0;
      const name = attribute && amount && Data.getOppProp(attribute)?.resName;
      if (name) this.#word(target, name, amount > 0 ? '黄' : '红');
    }
  }

  /** Shows a word above a unit. Does nothing if `MAX_WORDS` words are already visible there. */
  #word(unit: Unit, word: string, style: FloatStyle): void {
    const count = this._floatProps.get(unit.$eid) ?? 0;
    if (count >= MAX_WORDS) return;
    this._floatProps.set(unit.$eid, count + 1);
    this.#floatSoon(unit, word, 0, style, true);
  }

  onBuffEffect(targetEid: number, flags: number, change: number, absorbed: number, hasKilled: boolean): void {
    const unit = this.room.getSpriteByEid(targetEid);
    if (!isA(unit, 'BattleRole')) return;
    const [, prefix, own, other] = RESULTS.find(([flag]) => flags & flag) ?? PLAIN;
    const style = this.#isOwnSide(unit) ? own : other;
    if (change) this.#addSum(unit, 'hp', prefix, Math.abs(change), style);
    if (absorbed) this.#addSum(unit, 'shield', prefix, Math.abs(absorbed), style);
    if (!change && !absorbed && prefix) this.#addSum(unit, 'prefixion', prefix, 0, style);
    if (hasKilled || engineTime() - unit.hpFloatTime >= SUM_TIME) this.#flush(unit.$eid);
  }

  #isOwnSide(unit: Unit): boolean {
    const rid = ownRid();
    const agent = this.room.getAgentByRid(rid);
    if (agent?.side !== unit.side) return false;
    if (!isA(this.room, 'SBossRoom') || !unit.prid || unit.prid === rid) return true;
    return this.room.getTargetRid(rid) !== unit.prid && this.room.getTargetRid(unit.prid) !== rid;
  }

  #addSum(unit: Unit, kind: string, prefix: string, amount: number, style: FloatStyle): void {
    let kinds = this._floatHps.get(unit.$eid);
    if (!kinds) {
      kinds = new Map();
      this._floatHps.set(unit.$eid, kinds);
    }
    let sums = kinds.get(kind);
    if (!sums) {
      sums = new Map();
      kinds.set(kind, sums);
    }
    const key = `${prefix}${style}`;
    const sum = sums.get(key);
    if (sum) sum.amount += amount;
    else sums.set(key, { unit, prefix, amount, style });
    this._floatHpTime ||= Functor.delay(() => this.#flushAll(), SUM_TIME);
  }

  #flushAll(): void {
    this._floatHpTime = 0;
    for (const eid of [...this._floatHps.keys()]) this.#flush(eid);
  }

  #flush(eid: number): void {
    const kinds = [...(this._floatHps.get(eid)?.values() ?? [])];
    this._floatHps.delete(eid);
    for (const { unit, prefix, amount, style } of kinds.flatMap(sums => [...sums.values()])) {
      this.#floatSoon(unit, prefix, amount, style, false);
      unit.hpFloatTime = engineTime();
    }
  }

  #floatSoon(unit: Unit, prefix: string, amount: number, style: FloatStyle, isCounted: boolean): void {
    const now = engineTime();
    const start = style === FIRECRACKER ? now : Math.max(now, unit.buffFloatTime + SPACING);
    if (style !== FIRECRACKER) unit.buffFloatTime = start;
    const float = () => this.#float(unit, prefix, amount, style, isCounted);
    if (start > now) Functor.delay(float, start - now);
    else float();
  }

  #float(unit: Unit, prefix: string, amount: number, style: FloatStyle, isCounted: boolean): void {
    const { layer } = this;
    // Without a stage, the animation would never end, so no text is shown.
    const isSeen = unit.scene === this.room && layer.stage;
    const text = isSeen && this.#makeText(unit, prefix, amount, style);
    if (!text) {
      if (isCounted) this.#endWord(unit.$eid);
      return;
    }
    text.scale.set(START_SCALE);
    layer.addChild(text);
    const { y } = text;
    Tween.on(text)
      .to({ y: y - 40, scaleX: 1, scaleY: 1 }, 500, Ease.backIn)
      .to({ y: y - 140, alpha: 0.2 }, 500)
      .call(() => {
        if (isCounted) this.#endWord(unit.$eid);
        text.visible = false;
        text.text = '';
        ObjectPool.push(text);
      });
  }

  #makeText(
    unit: Unit,
    prefix: string,
    amount: number,
    style: FloatStyle,
  ): (DisplayObject & { text: string }) | undefined {
    if (!prefix && !amount) return undefined;
    if (style === FIRECRACKER) {
      const HurtFloatText = classes.find('HurtFloatText');
      if (!HurtFloatText) return undefined;
      const label = ObjectPool.pop(HurtFloatText);
      label.text = damageText(style, prefix, shortAmount(amount));
      // The middle of the text is at a fixed place on the right side of the view.
      label.anchorX = 114;
      label.anchorY = 55;
      const { camera, mapHeight } = this.room;
      label.position.set(camera.right - 340, mapHeight - 200);
      return label;
    }
    const label = ObjectPool.pop(GlyphText, 'damageText');
    if (label.font !== DAMAGE_FONT) {
      label.font = DAMAGE_FONT;
      // The edges of the characters overlap.
      label.letterSpacing = -5;
      label.anchor.set(0.5);
      label.touchEnabled = false;
    }
    // The size of the characters is only known when the font has loaded.
    label.style.fontSize = ResManager.content(DAMAGE_FONT)?.baseMeasurementFontSize ?? 48;
    label.text = damageText(style, prefix, prefix && !amount ? '' : String(amount));
    label.position.set(unit.x, unit.y + unit.z + (unit.guise?.getRefPoint('D_HPSite').y ?? 0));
    return label;
  }

  #endWord(eid: number): void {
    const left = (this._floatProps.get(eid) ?? 0) - 1;
    if (left > 0) this._floatProps.set(eid, left);
    else this._floatProps.delete(eid);
  }

  destroy(): void {
    clearTimeout(this._floatHpTime);
    this._floatHpTime = 0;
    this._floatHps.clear();
    this._floatProps.clear();
  }
}

const UNITS = [
  [1_000_000, 'M'],
  [1000, 'K'],
] as const;

function shortAmount(amount: number): string {
  const [size, letter] = UNITS.find(([size]) => amount > size) ?? [1, ''];
  return Number((amount / size).toFixed(3)) + letter;
}
