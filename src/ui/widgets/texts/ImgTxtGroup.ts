import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { TextField } from '#platform/engine/text/TextField';
import { Group } from '#platform/kit/Group';
import { Label } from '#platform/kit/Label';
import { UIImage } from '#platform/kit/UIImage';
import { LinkUtils } from '../../links/LinkUtils';

/** Codes in the text that are replaced by pictures: "$3$" shows VIP level 3, and "\a" an emote. */
const MARK = /\$([1-9]\d*)\$|\\([A-Za-z])/g;
/** Number of pictures for emotes. The pictures of the VIP levels follow. */
const EMOTES = 33;
/** Number of all pictures. Higher numbers start again with the first picture. */
const PICTURES = 83;

/**
 * Widths of the pictures in pixels. Each entry is for all pictures up to the number `last`. 0 means that the
 * width is the same as the font size.
 */
const WIDTHS: readonly (readonly [last: number, width: number])[] = [
  [33, 0],
  [42, 63],
  [58, 75],
  [67, 77],
  [83, 90],
];

/** Letters that stand for the emotes, in the order of the pictures. */
const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz';

function pictureNumber(vip: string | undefined, letter: string): number {
  if (vip) return Number(vip) + EMOTES;
  return LETTERS.indexOf(letter) + 1;
}

/** Properties that are also set on the second label, which is only used to measure texts. */
const FORMAT = ['fontSize', 'bold', 'stroke', 'strokeColor', 'lineSpacing', 'wrap'] as const;

export interface ImgTxtGroup extends Pick<Label, (typeof FORMAT)[number]> {}

/** Text with small pictures. The pictures are placed over spaces in the text. */
export class ImgTxtGroup extends Group {
  /** Displayed text. Contains spaces where the pictures are. */
  content = '';
  readonly #label = new Label();
  readonly #pictures = new Group();
  readonly #measure = new TextField();
  #widest = 0;

  constructor(maxWidth = 415, fontSize = 26) {
    super();
    this.#pictures.touchEnabled = this.#pictures.touchChildren = false;
    this.addChild(this.#label, this.#pictures);
    this.#label.verticalAlign = 'top';
    this.#label.textColor = 0x502916;
    this.maxW = maxWidth;
    this.fontSize = fontSize;
    this.lineSpacing = 3;
  }

  get maxW(): number {
    return this.#widest;
  }
  set maxW(value: number) {
    this.#widest = value;
    this.#label.width = this.#measure.width = value;
  }

  /** Background of the text. The text colours are made darker or lighter, so that the text is readable on it. */
  set ground(value: Label['ground']) {
    this.#label.ground = value;
  }

  /** Width of the longest line. */
  get textWidth(): number {
    return Math.ceil(this.#measure.block.width);
  }

  readFormat<K extends (typeof FORMAT)[number]>(name: K): Label[K] {
    return this.#label[name];
  }

  writeFormat<K extends (typeof FORMAT)[number]>(name: K, value: Label[K]): void {
    this.#label[name] = value;
    (this.#measure as Label)[name] = value;
  }

  parser(text: string): void {
    this.#pictures.removeChildren();
    const { fontSize } = this;
    let shown = '';
    let from = 0;
    for (const { 0: mark, 1: vip, 2: letter, index } of text.matchAll(MARK)) {
      const number = pictureNumber(vip, letter);
      const width = WIDTHS.find(([last]) => number <= last)?.[1] || fontSize;
      shown += text.slice(from, index);
      if (this.wrap && !this.#hasRoom(width, shown)) shown += '\n';
      shown += `<font size="${fontSize}">${this.#blanks(width)}</font>`;
      from = index + mark.length;
      this.#place(number, width, shown);
    }
    this.content = shown + text.slice(from);
    // Only text with tags is treated as markup, because plain text can contain special characters.
    if (/<.*>/s.test(this.content)) this.#label.runs = StringUtils.textToRichText(this.content);
    else this.#label.text = this.content;
    // Uses the second label, because the displayed label can't be measured during its layout.
    this.#measure.runs = this.#label.runs;
    this.height = Math.ceil(this.#measure.block.height);
  }

  /** Unused in this project, but kept for extensions. */
  dispose(): void {
    this.removeChildren();
    this.#label.removeListener('link', LinkUtils.linkHandler);
  }

  protected override onAddedToStage(): void {
    super.onAddedToStage();
    this.#label.addListener('link', LinkUtils.linkHandler);
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#label.removeListener('link', LinkUtils.linkHandler);
  }

  /**
   * Returns whether the current line has enough room for a picture. All spaces below a picture must be in the same
   * line.
   */
  #hasRoom(width: number, textSoFar: string): boolean {
    this.#measure.runs = StringUtils.textToRichText(textSoFar);
    return (this.#measure.lines.at(-1)?.width ?? 0) + 1.5 * width <= this.#widest;
  }

  /** Returns as many spaces as are needed for the width of the picture. */
  #blanks(width: number): string {
    this.#measure.text = ' ';
    return ' '.repeat(Math.ceil(width / (this.#measure.block.width || width)));
  }

  /** Adds a picture at the end of `textSoFar`, where the text contains spaces for it. */
  #place(number: number, width: number, textSoFar: string): void {
    this.#measure.runs = StringUtils.textToRichText(textSoFar);
    const line = this.#measure.lines.at(-1);
    if (!line) return;
    const picture = new UIImage();
    picture.source = `emotion_${number % PICTURES || PICTURES}`;
    picture.width = width;
    picture.height = this.fontSize;
    picture.fit = 'contain';
    picture.x = line.width - width;
    picture.y = line.y;
    this.#pictures.addChild(picture);
  }
}

for (const name of FORMAT) {
  Object.defineProperty(ImgTxtGroup.prototype, name, {
    get(this: ImgTxtGroup) {
      return this.readFormat(name);
    },
    set(this: ImgTxtGroup, value) {
      this.writeFormat(name, value);
    },
  });
}

classes.register('ImgTxtGroup', ImgTxtGroup);
