import { cast } from '../figures/cast';
import { finish } from '../figures/finish';
import { FolderName } from '../figures/names';
import { Pen } from '../figures/Pen';
import { type Brush, newBrush } from '../paint';
import { speaksOf } from '../random';

const words =
  'boss lord monster pet mount spirit soul beast wolf dog golem stone rock bat snake cobra serpent ghost wraith mushroom toadstool fox ogre troll giant beetle insect bug crane bird eagle hawk boar pig scorpion slime ooze tiger cat lion spider yeti ape bear skull skeleton bone moth butterfly bee tree treant qilin deer stag crab flower plant bull ox cow horse wyrm lizard dragon loong phoenix demon 狼 犬 石 蝠 蛇 鬼 魂 菇 狐 魈 虫 鹤 鹰 雀 鸟 猪 蝎 虎 狮 猫 蛛 猿 熊 骷 蝶 树 麒麟 鹿 蟹 花 牛 马 蛟 龙 凤 魔 妖 怪 兽'.split(
    ' ',
  );

/**
 * Returns the name that selects the figure. Two dragons have names without a known word, so they get the name of
 * another dragon.
 */
const own = (name: string) => (/(?:qing|nie)long/.test(name) ? 'boss_dragon' : name);

export const isCreature = (name: string): boolean => speaksOf(own(name), words);

/**
 * Returns a large picture of a creature, with the same look as in fights. It shows the whole creature if `whole` is
 * set, and otherwise only its head.
 */
export function creature(name: string, width: number, height: number, whole: boolean): Brush {
  const { actions, finish: edges } = cast(new FolderName(own(name)));
  const { picture } = actions.C_idle().frames[0];
  const reach = new Pen();
  picture(reach);
  const { left, top, right, bottom } = reach;
  const [wide, high] = [right - left, bottom - top];
  const brush = newBrush(width, height);
  let scale = Math.min((width * 0.92) / wide, (height * 0.92) / high);
  let [x, y] = [(left + right) / 2, bottom - (height * 0.48) / scale];
  // A butterfly is always shown as a whole, because its wings would hide its head.
  if (!whole && !/butterfly/.test(name)) {
    // Figures look to the right. The head of a long figure is on the right, that of an upright figure is at the top.
    const side = Math.min(wide, high) * 0.84;
    scale = width / side;
    x = wide > high * 1.15 ? right - side * 0.42 : (left + right) / 2 + side * 0.2;
    y = top + side * 0.46;
    // The head of a beetle is below its horn.
    if (/beetle/.test(name)) [x, y] = [right - side * 0.66, top + side * 0.68];
  }
  const pen = new Pen(brush);
  pen.within(width / 2 - x * scale, height / 2 - y * scale, 0, scale, () => picture(pen));
  if (!edges) return brush;
  const image = brush.getImageData(0, 0, width, height);
  finish(new Uint32Array(image.data.buffer), width, height, edges);
  brush.putImageData(image, 0, 0);
  return brush;
}
