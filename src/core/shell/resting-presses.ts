/** In development: names what took no press because it had just been drawn. */
addEventListener(
  'pointerdown',
  ({ clientX: x, clientY: y }) => {
    for (const animation of document.getAnimations()) {
      // Only a running animation named "rests" marks an element as just drawn.
      const isResting = animation instanceof CSSAnimation && animation.animationName === 'rests' && animation.playState === 'running'
      // An animation may have no effect or no target, and such ones are skipped.
      const { target } = animation.effect instanceof KeyframeEffect ? animation.effect : { target: null }
      if (!isResting || target === null) continue
      const { left, right, top, bottom } = target.getBoundingClientRect()
      // Compares positions, because an element that takes no press isn't the event's target.
      if (x < left || x > right || y < top || y > bottom) continue
      const name = target.getAttribute('data-testid') ?? target.getAttribute('aria-label') ?? target.textContent.slice(0, 40)
      console.info(`Drawn too lately for a press: <${target.localName}> "${name}"`)
    }
  },
  { capture: true },
)

/**
 * Makes the file a module.
 */
export {}
