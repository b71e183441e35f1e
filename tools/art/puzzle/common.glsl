#version 300 es
precision highp float;
precision highp int;

uniform vec2 size;
uniform int round;
out vec4 colour;

const float PI = 3.14159265;

// Chance: every pixel and every round draws numbers of its own.
uint seed;

float rnd() {
  seed = seed * 747796405u + 2891336453u;
  uint word = ((seed >> ((seed >> 28u) + 4u)) ^ seed) * 277803737u;
  return float((word >> 22u) ^ word) / 4294967296.0;
}

uint mixed(uint x) {
  x = (x ^ (x >> 16u)) * 0x7feb352du;
  x = (x ^ (x >> 15u)) * 0x846ca68bu;
  return x ^ (x >> 16u);
}

float hash(ivec3 p) {
  return float(mixed(uint(p.x) + mixed(uint(p.y) + mixed(uint(p.z))))) / 4294967296.0;
}

float hash(vec2 p) { return hash(ivec3(floor(p), 7)); }
float hash(float p) { return hash(ivec3(int(floor(p)), 3, 7)); }

float noise(vec2 p) {
  ivec3 i = ivec3(floor(p), 1);
  vec2 f = fract(p);
  f = f * f * f * (f * (f * 6.0 - 15.0) + 10.0);
  return mix(mix(hash(i), hash(i + ivec3(1, 0, 0)), f.x), mix(hash(i + ivec3(0, 1, 0)), hash(i + ivec3(1, 1, 0)), f.x), f.y);
}

float noise(vec3 p) {
  float low = noise(p.xy + 37.0 * floor(p.z));
  float high = noise(p.xy + 37.0 * (floor(p.z) + 1.0));
  return mix(low, high, smoothstep(0.0, 1.0, fract(p.z)));
}

mat2 turn(float angle) {
  float c = cos(angle), s = sin(angle);
  return mat2(c, s, -s, c);
}

const mat2 OCTAVE = mat2(1.6, 1.2, -1.2, 1.6);

float fbm(vec2 p, int octaves) {
  float sum = 0.0, part = 0.5;
  for (int i = 0; i < octaves; i++) {
    sum += part * noise(p);
    part *= 0.5;
    p = OCTAVE * p + 3.7;
  }
  return sum;
}

float ridges(vec2 p, int octaves) {
  float sum = 0.0, part = 0.5, above = 1.0;
  for (int i = 0; i < octaves; i++) {
    float ridge = 1.0 - abs(2.0 * noise(p) - 1.0);
    ridge *= ridge;
    sum += part * ridge * above;
    above = ridge;
    part *= 0.5;
    p = OCTAVE * p + 3.7;
  }
  return sum;
}

vec3 rayFrom(vec3 eye, vec3 target, vec2 p, float zoom) {
  vec3 ahead = normalize(target - eye);
  vec3 side = normalize(cross(ahead, vec3(0, 1, 0)));
  return normalize(p.x * side + p.y * cross(side, ahead) + zoom * ahead);
}

vec3 randomAround(vec3 normal) {
  float z = 2.0 * rnd() - 1.0, angle = 2.0 * PI * rnd(), r = sqrt(1.0 - z * z);
  return normalize(normal + 0.999 * vec3(r * cos(angle), r * sin(angle), z));
}

// Each picture answers the light that comes from a point of it: x within 4/3, y within 1.
vec3 picture(vec2 p);

void main() {
  seed = mixed(uint(gl_FragCoord.x) + mixed(uint(gl_FragCoord.y) + mixed(uint(round))));
  vec2 point = gl_FragCoord.xy - 0.5 + vec2(rnd(), rnd());
  vec3 light = picture((2.0 * point - size) / size.y);
  colour = vec4(clamp(light, 0.0, 20.0), 1);
}
