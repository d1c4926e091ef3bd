import { classes } from '../core/classes';
import { Ease } from '../engine/tween/Ease';
import { Tween } from '../engine/tween/Tween';
import { Component } from './Component';
import type { Image } from './Image';
import type { Label } from './Label';
import { row, type SkinSpec } from './skin';
import { type FrameName, style as looks } from './style';

/** Name of a frame. The label uses the text style with the same name, if there is one. */
export type ButtonStyle = FrameName;

const skins = new Map<ButtonStyle, SkinSpec>();

/** Returns the skin of a button with the given frame. The skin contains an icon and a label. */
function skinFor(style: ButtonStyle): SkinSpec {
  let skin = skins.get(style);
  if (!skin) {
    skin = {
      height: 72,
      frame: style,
      parts: {
        iconDisplay: {
          type: 'Image',
          props: { inLayout: false, horizontalCenter: 0, verticalCenter: 0, touchEnabled: false },
        },
        labelDisplay: {
          type: 'Label',
          props: { style: style in looks.texts ? style : 'label', align: 'center' },
        },
      },
      layout: row({ pad: [0, 28], gap: 8, justify: 'center' }, 'iconDisplay', 'labelDisplay'),
    };
    skins.set(style, skin);
  }
  return skin;
}

/** Returns a label without numbers, which can be a countdown, as in 挑战(2). */
const wordsOf = (label: string) => label.replace(/\(\d+\)|\d+/g, '');

/** A button, which gets slightly smaller while it is pressed. Its parts don't receive touches. */
export class Button extends Component {
  declare labelDisplay: Label | undefined;
  declare iconDisplay: Image | undefined;
  #text = '';
  #picture: Image['source'] = undefined;
  #style: ButtonStyle = 'gold';
  /** Width and height of the icon in pixels. NaN uses the size of the picture. */
  iconSize = Number.NaN;

  constructor() {
    super();
    this.touchChildren = false;
    this.addListener('touchBegin', this.onPress, this);
    this.addListener('touchEnd', this.onRelease, this);
    this.addListener('touchOutside', this.onRelease, this);
    this.addListener('touchCancel', this.onRelease, this);
  }

  get style(): ButtonStyle {
    return this.#style;
  }
  set style(value: ButtonStyle) {
    if (value === this.#style) return;
    this.#style = value;
    if (this.hasSkin) this.buildSkin();
  }

  override get label(): string {
    return this.#text;
  }
  override set label(value: string | number) {
    const former = this.#text;
    this.#text = String(value ?? '');
    if (former && wordsOf(former) !== wordsOf(this.#text)) this.noteChange();
    if (this.labelDisplay) this.labelDisplay.text = this.#text;
    this.#placeIcon();
  }

  get icon(): Image['source'] {
    return this.#picture;
  }
  set icon(value: Image['source']) {
    this.#picture = value;
    if (!this.iconDisplay) return;
    this.iconDisplay.source = value;
    this.iconDisplay.width = this.iconDisplay.height = this.iconSize;
    this.#placeIcon();
  }

  /** Places the icon beside the label or, without a label, in the middle. */
  #placeIcon(): void {
    if (this.iconDisplay) this.iconDisplay.inLayout = Boolean(this.#picture && this.#text);
  }

  protected override defaultSkin(): SkinSpec {
    return skinFor(this.#style);
  }

  /** Applies label and icon to a new skin. If no label was set, the skin's own text remains. */
  protected override childrenCreated(): void {
    if (this.#text) this.label = this.#text;
    if (this.#picture) this.icon = this.#picture;
  }

  protected onPress(): void {
    if (this.hasState('down')) this.currentState = 'down';
    this.#scaleTo(0.95);
  }

  protected onRelease(): void {
    if (this.currentState === 'down') this.currentState = '';
    this.#scaleTo(1);
  }

  #scaleTo(scale: number): void {
    this.origin.set(this.width / 2, this.height / 2);
    Tween.stop(this.scale);
    Tween.on(this.scale).to({ x: scale, y: scale }, 90, scale < 1 ? Ease.quadOut : Ease.backOut);
  }
}

classes.register('Button', Button);
