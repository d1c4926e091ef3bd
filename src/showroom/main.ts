import { classes } from '../platform/core/classes';
import { loadFonts } from '../platform/engine/text/fonts';
import { startEngine } from '../platform/engine/startEngine';
import { Component, RootLayer } from '../platform/kit';
import { button, check, input, label, list, bar, tabs } from '../platform/kit/parts';
import { column, fill, row, registerSkins, skin, type PartsOf } from '../platform/kit/skin';

const TestSkin = skin({
  width: 726, height: 1000, frame: 'paper',
  parts: {
    titleTxt: label('heading', '灵宠'),
    tabBar: tabs(['升级', '升星', '灵翼', '灵器']),
    bar: bar('barJade', { value: 58 }),
    textTxt: label('text', '这一段文字会在标签的宽度处自动换行，标点不会出现在行首。Latin words stay whole, 12,800 too.', { wrap: true, fillsWidth: true }),
    nameInput: input('输入名字'),
    agreeBox: check('材料不足时自动购买'),
    petList: list(),
    upBtn: button('jade', '升级'), allBtn: button('gold', '一键升级'), greyBtn: button('grey', '未开启'),
  },
  layout: column({ pad: 24, gap: 14 }, 'titleTxt', 'tabBar', 'bar', 'textTxt', 'nameInput', 'agreeBox', fill('petList'), row({ gap: 24 }, fill('upBtn'), fill('allBtn'), 'greyBtn')),
});
registerSkins({ TestSkin });
export interface TestView extends PartsOf<typeof TestSkin> {}
export class TestView extends Component {}

class Showroom extends RootLayer {
  protected override childrenCreated(): void {
    const view = new TestView();
    view.skinName = 'TestSkin';
    view.horizontalCenter = view.verticalCenter = 0;
    this.addChild(view);
    view.petList.collection = Array.from({ length: 200 }, (_, i) => `第 ${i + 1} 行`) as any;
    (window as any).view = view;
  }
}
classes.register('Showroom', Showroom);
await loadFonts();
await startEngine({ entry: 'Showroom', host: document.body });
