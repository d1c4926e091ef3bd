/*
 * Draws photos into one PNG, row by row in a grid, with the title of each below it.
 */
import { createCanvas, loadImage } from '@napi-rs/canvas';
import { font } from '../../sandbox/art/type';

export interface Photo {
  readonly title: string;
  readonly picture: Buffer;
}

const GAP = 8;
const LINE = 30;

/** Returns a picture that contains all photos side by side, each with its title. */
export async function sheetOf(photos: readonly Photo[], ratio: number): Promise<Buffer> {
  // Two photos give 2 columns, 12 give 4 columns of 375 pixels, and 13 give 8 narrower columns of
  // 250.
  const columns = photos.length > 12 ? 8 : Math.min(photos.length, 4);
  const width = columns > 4 ? 250 : 375;
  const height = width * ratio;
  const canvas = createCanvas(
    columns * (width + GAP),
    Math.ceil(photos.length / columns) * (height + LINE + GAP),
  );
  const brush = canvas.getContext('2d');
  brush.fillStyle = '#fff';
  brush.fillRect(0, 0, canvas.width, canvas.height);
  brush.fillStyle = '#000';
  brush.font = font('heavy', 15);
  for (const [index, { title, picture }] of photos.entries()) {
    const x = (index % columns) * (width + GAP);
    const y = Math.floor(index / columns) * (height + LINE + GAP);
    brush.drawImage(await loadImage(picture), x, y, width, height);
    // The title stands in the strip of LINE pixels below the picture. The last argument squeezes
    // long titles to the column's width.
    brush.fillText(title, x + 2, y + height + 20, width);
  }
  return canvas.encode('png');
}
