import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { chromium } from '@playwright/test'
import { findChromium } from './find-chromium.mjs'

/**
 * Renders the pictures of the picture puzzle from their scenes in art/puzzle: all of them, or those named.
 * WIDTH and ROUNDS make a quick draft.
 */
const artFolder = new URL('./art/puzzle/', import.meta.url)
const pictureFolder = new URL(process.env.OUT ?? '../src/arcade/puzzle/pictures/', import.meta.url)
const readArt = (name: string) => readFileSync(new URL(`${name}.glsl`, artFolder), 'utf8')

const width = Number(process.env.WIDTH ?? 1000)
const scenes = readdirSync(artFolder).map((file) => file.replace('.glsl', ''))
const named = process.argv.slice(2)
const wanted = scenes.filter((name) => name !== 'common' && (named.length === 0 || named.includes(name)))

/** Runs in the browser: adds up the rounds, each a strip at a time, and answers the finished picture. */
async function render({ source, width, rounds }: { source: string; width: number; rounds: number }): Promise<string> {
  const height = (width * 3) / 4
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const gl = canvas.getContext('webgl2', { preserveDrawingBuffer: true })
  if (!gl || !gl.getExtension('EXT_color_buffer_float') || !gl.getExtension('EXT_float_blend')) throw new Error('No WebGL 2')

  const compile = (fragment: string) => {
    const program = gl.createProgram()
    const corners = '#version 300 es\nvoid main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }'
    for (const [type, text] of [[gl.VERTEX_SHADER, corners], [gl.FRAGMENT_SHADER, fragment]] as const) {
      const shader = gl.createShader(type)!
      gl.shaderSource(shader, text)
      gl.compileShader(shader)
      if (!gl.getShaderParameter(shader, gl.COMPILE_STATUS)) throw new Error(gl.getShaderInfoLog(shader) ?? 'Not compiled')
      gl.attachShader(program, shader)
    }
    gl.linkProgram(program)
    gl.useProgram(program)
    return program
  }

  const sum = gl.createTexture()
  gl.bindTexture(gl.TEXTURE_2D, sum)
  gl.texStorage2D(gl.TEXTURE_2D, 1, gl.RGBA32F, width, height)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.NEAREST)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.NEAREST)
  const frame = gl.createFramebuffer()
  gl.bindFramebuffer(gl.FRAMEBUFFER, frame)
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, sum, 0)
  gl.viewport(0, 0, width, height)
  gl.enable(gl.BLEND)
  gl.blendFunc(gl.ONE, gl.ONE)
  gl.enable(gl.SCISSOR_TEST)

  const scene = compile(source)
  gl.uniform2f(gl.getUniformLocation(scene, 'size'), width, height)
  const strip = 30
  for (let round = 0; round < rounds; round += 1) {
    gl.uniform1i(gl.getUniformLocation(scene, 'round'), round)
    for (let y = 0; y < height; y += strip) {
      gl.scissor(0, y, width, strip)
      gl.drawArrays(gl.TRIANGLES, 0, 3)
      gl.finish()
      await new Promise((resolve) => setTimeout(resolve))
    }
  }

  gl.disable(gl.BLEND)
  gl.disable(gl.SCISSOR_TEST)
  gl.bindFramebuffer(gl.FRAMEBUFFER, null)
  compile(`#version 300 es
    precision highp float;
    uniform sampler2D sum;
    out vec4 colour;
    void main() {
      vec4 light = texelFetch(sum, ivec2(gl_FragCoord.xy), 0);
      vec3 x = 0.62 * light.rgb / light.a;
      x = x * (2.51 * x + 0.03) / (x * (2.43 * x + 0.59) + 0.14);
      colour = vec4(pow(clamp(x, 0.0, 1.0), vec3(1.0 / 2.2)), 1);
    }`)
  gl.drawArrays(gl.TRIANGLES, 0, 3)
  return canvas.toDataURL('image/webp', 0.82)
}

const browser = await chromium.launch({
  executablePath: findChromium() ?? undefined,
  args: ['--use-angle=swiftshader', '--enable-unsafe-swiftshader', '--ignore-gpu-blocklist'],
})
const page = await browser.newPage()
// The TypeScript runner marks functions with a helper that the browser hasn't got.
await page.evaluate('globalThis.__name = (value) => value')
for (const name of wanted) {
  const scene = readArt(name)
  // A scene says in its first line how many rounds it needs until it is smooth.
  const rounds = Number(process.env.ROUNDS ?? /rounds: (\d+)/.exec(scene)?.[1] ?? 8)
  const started = Date.now()
  const picture = Buffer.from((await page.evaluate(render, { source: readArt('common') + scene, width, rounds })).split(',')[1]!, 'base64')
  writeFileSync(new URL(`${name}.webp`, pictureFolder), picture)
  console.log(`${name}: ${Math.round(picture.length / 1024)} kB in ${Math.round((Date.now() - started) / 1000)} s`)
}
await browser.close()
