/*
 * Checks the arrow's style: the angle is twice the offset, and the opacity is offset / 45, capped
 * at 1.
 */
import { pullingArrowStyle } from './pull-refresher';

it.each([
  [4.5, 'translateY(4.5px) rotate(9deg)', 0.1],
  [45, 'translateY(45px) rotate(90deg)', 1],
  [60, 'translateY(60px) rotate(120deg)', 1],
])('pulled by %d px, the arrow is at %s with an opacity of %d', (offset, transform, opacity) => {
  expect(pullingArrowStyle(offset)).toEqual({ transform, opacity });
});
