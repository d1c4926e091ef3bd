import { Application, Text } from 'pixi.js';

const app = new Application();
await app.init({ resizeTo: window, background: '#1d2638' });
document.body.append(app.canvas);
app.stage.addChild(new Text({ text: '落霞', style: { fill: '#ffcf5a', fontSize: 72 }, x: 40, y: 40 }));

await Promise.all([import('./theme'), import('./game')]);
